namespace Varnok;

/// <summary>One step of a scene.</summary>
public abstract class TownCutsceneAction
{
    /// <summary>Scripts write these names.</summary>
    public enum ActionType { Spawn, Move, Animation, Speech, Direction, Camera, Reward, Prop, Map, Transition, Disguise, Sound }
}
