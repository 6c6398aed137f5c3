using System.Text.RegularExpressions;
using Hexbond.Engine.Assets;

namespace Hexbond.Desktop.Graphics;

/// <summary>Shaders from the texts under "Shaders"; each is compiled at its first use.</summary>
internal sealed partial class ShaderLibrary(AssetLibrary assets) : IDisposable
{
    private readonly Dictionary<(string, string, string), ShaderProgram> _programs = [];

    /// <summary>The defines are separated by spaces; the source tests them with #ifdef.</summary>
    public ShaderProgram Get(string vertex, string fragment, string defines = "")
    {
        if (_programs.TryGetValue((vertex, fragment, defines), out var program))
            return program;
        var head = "#version 330\n" + string.Concat(
            defines.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(name => $"#define {name}\n"));
        program = new ShaderProgram(
            $"{vertex}/{fragment}", head + Read(vertex + ".vert"), head + Read(fragment + ".frag"));
        return _programs[(vertex, fragment, defines)] = program;
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values)
            program.Dispose();
    }

    private string Read(string name, params string[] includedBy)
    {
        if (includedBy.Contains(name))
            throw new AssetException("Shaders/" + name, "it includes itself.");
        var text = assets.Load<string>("Shaders/" + name)
            ?? throw new FileNotFoundException($"The shader text '{name}' is missing.");
        return Include().Replace(
            text.ReplaceLineEndings("\n"), match => Read(match.Groups[1].Value, [.. includedBy, name]));
    }

    [GeneratedRegex("""^#include "(.+)"$""", RegexOptions.Multiline)]
    private static partial Regex Include();
}
