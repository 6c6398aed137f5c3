using System.Buffers.Binary;
using Hexbond.Engine.Assets;
using Hexbond.Engine.Graphics2D;
using SkiaSharp;

namespace Hexbond.Engine.Dormant.Video;

/// <summary>Decodes the frames of a clip into one bitmap, in order, since each may build on the one before.</summary>
internal sealed class VideoDecoder : IDisposable
{
    private const int RiffHeaderBytes = 8;

    private readonly SKCodec _codec;
    private readonly SKCodecFrameInfo[] _frames;
    private int _next;
    private double _nextStart;

    /// <exception cref="InvalidDataException">The clip is no film, or not a whole one.</exception>
    public VideoDecoder(VideoClip clip)
    {
        // The codec would take a file that is cut off for a shorter film.
        if (clip.Bytes.Length < RiffHeaderBytes
            || BinaryPrimitives.ReadUInt32LittleEndian(clip.Bytes.AsSpan(4)) > clip.Bytes.Length - RiffHeaderBytes)
            throw new InvalidDataException("it is not a whole WebP file.");

        using var data = SKData.CreateCopy(clip.Bytes);
        _codec = SKCodec.Create(data) ?? throw new InvalidDataException("it can't be decoded.");
        _frames = _codec.FrameInfo;
        Length = _frames.Sum(frame => frame.Duration) / 1000.0;
        if (Length <= 0)
        {
            _codec.Dispose();
            throw new InvalidDataException("it is not animated.");
        }

        Picture = new Bitmap(_codec.Info.Width, _codec.Info.Height);
    }

    public Bitmap Picture { get; }

    /// <summary>Seconds.</summary>
    public double Length { get; }

    /// <summary>Goes on to the frame that is due at a time.</summary>
    /// <exception cref="InvalidDataException">A frame is damaged.</exception>
    public void DecodeUpTo(double time)
    {
        for (; _next < _frames.Length && _nextStart <= time; _next++)
        {
            var options = new SKCodecOptions(_next, priorFrame: _next - 1);
            if (_codec.GetPixels(Picture.Pixels.Info, Picture.Pixels.GetPixels(), options) != SKCodecResult.Success)
                throw new InvalidDataException($"frame {_next} can't be decoded.");
            Picture.MarkChanged();
            _nextStart += _frames[_next].Duration / 1000.0;
        }
    }

    public void Dispose()
    {
        _codec.Dispose();
        Picture.Dispose();
    }
}
