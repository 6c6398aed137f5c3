using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Graphics;
using Hexbond.Game.Presentation.Board;
using Hexbond.Game.Presentation.Effects;
using Hexbond.Game.Presentation.Figures;

namespace Hexbond.Game.Presentation.Battle;

/// <summary>The board in its meadow, and what makes figures and effects for it. Every round is shown on the same one.</summary>
public sealed class BattleStage
{
    public BattleStage(EngineHost host)
    {
        Figures = new FigureFactory(host);
        Portraits = new Portraits(host, Figures);
        Effects = new EffectPlayer(host);
        _ = new BoardScene(host);
        Effects.Play("Effects/Petals", BoardPlan.Center + new Vector3(0, 4, 0), Color.White);
    }

    public FigureFactory Figures { get; }
    public Portraits Portraits { get; }
    public EffectPlayer Effects { get; }
}
