using System.Collections;

namespace Varnok;

/// <summary>The magic box from which pieces fly onto the board when a stage begins. It has no picture yet.</summary>
public class EventBonusItemPanel : ResettableEntity<RectTransform>
{
    /// <summary>Where the pieces start, in the world of the interface.</summary>
    public Vector3 Position { get; private set; }

    public IEnumerator Show() { yield break; }
    public IEnumerator Hide() { yield break; }
    public void Bounce() => SoundModule.PlaySound("BonusCreate");

    protected override bool OnSetup(RectTransform parent)
    {
        Position = parent.Position;
        return true;
    }

    protected override void OnCleanup() { }
}
