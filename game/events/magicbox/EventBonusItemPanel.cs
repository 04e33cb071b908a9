using System.Collections;

namespace Varnok;

/// <summary>The magic box that throws extra moves and pieces onto the board when a stage begins.</summary>
public class EventBonusItemPanel : ResettableEntity<RectTransform>
{
    const string TEMPLATE = "UI/EventBonusItemPanel";

    [Template(TEMPLATE, DoNotInitializeTransform = true)] readonly RectTransform panelTr = null!;
    [Template(TEMPLATE)] readonly Animator animator = null!;
    [Template(TEMPLATE, ChildPath = "Check/Text")] readonly Text valueText = null!;
    [Template(TEMPLATE, ChildPath = "bg_frame")] readonly RectTransform bgFrame = null!;
    [Injection] readonly MagicBoxEventModule magicBoxEventModule = null!;

    /// <summary>The position from which moves and pieces fly, in the interface's world units.</summary>
    public Vector3 Position => bgFrame.Position;

    public IEnumerator Show()
    {
        panelTr.SetActive(true);
        yield return animator.WaitForPlay("Show");
    }

    public IEnumerator Hide()
    {
        yield return animator.WaitForPlay("Hide");
    }

    public void Bounce()
    {
        SoundModule.PlaySound("BonusCreate");
        animator.Play("Bounce");
    }

    protected override bool OnSetup(RectTransform parent)
    {
        panelTr.SetParent(parent, false);
        valueText.Value = $"{magicBoxEventModule.BonusLevelClamped}";
        return true;
    }

    protected override void OnCleanup() { }
}
