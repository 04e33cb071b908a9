using System.Collections;

namespace Varnok;

/// <summary>Lets time pass behind a curtain, which may show a notice or pictures. This is never skipped.</summary>
public class TownCutsceneTransitionAction : TownCutsceneAction
{
    public float DarkDuration;
    public string NoticeTextKey = "";

    /// <summary>Whether to show pictures, one for each click, in place of the notice and the duration.</summary>
    public bool UseIllustration;
    public List<string> Illustrations = [];

    public TownCutsceneTransitionAction() : base(ActionType.Transition) => Timing = ActionTiming.Exclusive;

    public override IEnumerator DoAction(bool instantApply)
    {
        yield return WaitDelay();
        if (!TransitionManager.OnTransition) yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        if (UseIllustration) yield return TransitionManager.PlayIllustration(Illustrations);
        else if (NoticeTextKey.Length == 0) yield return WaitFor.GameSeconds(DarkDuration);
        else yield return TransitionManager.PlayNotice(I18N.GetText(NoticeTextKey), DarkDuration);
        TransitionManager.TransitionOff();
    }

    public override TownCutsceneAction Clone()
    {
        var copy = (TownCutsceneTransitionAction)base.Clone();
        copy.Illustrations = [.. Illustrations];
        return copy;
    }

    internal override void Members(SavedMembers file)
    {
        file.Required("DarkDuration", ref DarkDuration);
        file.Text("NoticeTextKey", ref NoticeTextKey);
        if (file.Has("UseIllustration"))
        {
            file.Required("UseIllustration", ref UseIllustration);
            file.Texts("Illustrations", Illustrations);
        }
        TimingMembers(file);
    }
}
