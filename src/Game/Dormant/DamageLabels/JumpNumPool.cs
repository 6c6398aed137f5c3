using System.Numerics;
using Hexbond.Engine.Scenes;
using Hexbond.Game.App;
using Hexbond.Simulation;

namespace Hexbond.Game.Dormant.DamageLabels;

/// <summary>The idle jump numbers below one object, first in, first out. It grows when it is empty.</summary>
public sealed class JumpNumPool(Transform poolRoot)
{
    private readonly Queue<JumpNum> _jumpNumQue = [];
    private int _index;

    public async Task<JumpNum> PopOne()
    {
        if (_jumpNumQue.Count == 0)
        {
            poolRoot.Owner.Host.Log.Warning("飘字超额，动态调整上限");
            PushOne(await CreateOne());
        }

        return _jumpNumQue.Dequeue();
    }

    /// <summary>A new number that is not in the queue yet.</summary>
    public async Task<JumpNum> CreateOne()
    {
        var path = AssetUtility.GetUIFormAsset("HPItem/JumpNumView");
        var template = await GameEntry.Of(poolRoot.Owner.Host).Resource.LoadAssetAsync<SceneObject>(path)
            ?? throw new KeystoneException($"The layout '{path}' is missing.");
        var made = template.Instantiate(poolRoot.Owner);
        made.Name = FormattableString.Invariant($"JumpNum_{++_index}");
        (made.Transform.LocalPosition, made.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        var number = made.Get<JumpNum>()!;
        number.Init(this);
        return number;
    }

    public void PushOne(JumpNum number) => _jumpNumQue.Enqueue(number);
}
