/*
 * Keeps the studio's play button in step with the nonstop event. The button is offered only while
 * the event is playable, and its text follows the current level: read once at setup, then again at
 * each UpdateValueCall. A click that AcceptClick lets through goes to the event module.
 */
using System.Collections;

namespace Varnok;

/// <summary>The button in the studio that starts the next stage.</summary>
public class PlayNonstopEventMenu : BottomMenuEntity
{
    const string PATH = "UIRoot/TownMenuCanvas/PlayNonstopEvent";

    [SceneObject(PATH)] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject(PATH)] public override Button Button { get; set; } = null!;
    [SceneObject(PATH + "/Text")] readonly Text progressText = null!;
    [SceneObject(PATH + "/InfiniteItem")] readonly RectTransform infiniteItemTr = null!;

    [Injection] readonly NonstopEventModule nonstopEventModule = null!;
    [Injection] readonly NonstopEventDataManager dataManager = null!;
    [Managed] Chore? infiniteBoosterChore;

    /// <summary>Updates the phase and level on the button.</summary>
    public class UpdateValueCall : MessageBase;

    public override MenuType MenuType => MenuType.PlayNonstopEvent;

    protected override bool OnSetup()
    {
        // This can only narrow the answer: a button already ruled out stays hidden even while the
        // event is playable.
        CheckVisibleCondition = visible => visible && nonstopEventModule.IsEventPlayable();
        UpdateValue();
        return base.OnSetup();
    }

    protected override void OnRefreshVisible()
    {
        // The old chore stops before another starts on the same object, and nothing replaces it
        // while the button is hidden.
        infiniteBoosterChore.SafeCancel();
        if (IsVisible) infiniteBoosterChore = Chore.Execute(TownUtility.RotatedInfiniteBoosterNoticeChore(infiniteItemTr));
    }

    void UpdateValue()
    {
        // Once the event can't be played, the text keeps its last value.
        if (nonstopEventModule.IsEventPlayable()) progressText.Value = dataManager.GetCurrentLevelText();
    }

    [Handler] void Handler(UpdateValueCall call) => UpdateValue();

    [Handler("TownMenuCanvas/PlayNonstopEvent", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        if (AcceptClick()) yield return nonstopEventModule.AnswerClick(nonstopEventModule.PlayStage);
    }
}
