/*
 * Runs one `PlayQuestNotice` per quest id side by side, with `noticeBoards` as their shared state.
 * It adds its board, lets `ShowNoticeBoard` move it in, waits for the end of the speech, and then
 * runs `HideNoticeBoard`, `BounceQuestButton` and `RemoveNoticeBoard` in that order. A board's
 * index in the list sets both its turn to arrive and its slot, so the boards have to be added
 * before the first one is removed. The removal that empties the list releases the story's button,
 * also when `ClearInnerActions` removes what is left.
 */
using System.Collections;
using static Varnok.TweenAnimation;

namespace Varnok;

// This part shows a board for each new quest. The boards stack up in the corner while the character speaks, and then fly into the story's
// button.
public partial class TownCutsceneSpeechAction
{
    const string QUEST_NOTICE_OBJECT_NAME = "QuestNotice", QUEST_NOTICE_TEMPLATE_PATH = "Cutscene/TownCutscene/QuestNotice";
    /// <summary>
    /// In seconds. Boards arrive at DELAY + index * SHOW_TERM, so three of them come at 0.5, 1.5
    /// and 2.5. After the speech they leave at slot * HIDE_TERM, so at 0, 0.3 and 0.6, the newest
    /// first.
    /// </summary>
    const float QUEST_NOTICE_DELAY = 0.5f, QUEST_NOTICE_SHOW_TERM = 1, QUEST_NOTICE_HIDE_TERM = 0.3f;
    const float QUEST_NOTICE_SHOW_DURATION = 0.65f, QUEST_NOTICE_AVOID_DURATION = 0.25f;
    const float QUEST_NOTICE_HIDE_STEP1_DURATION = 0.4f, QUEST_NOTICE_HIDE_STEP2_DURATION = 0.25f, QUEST_NOTICE_HIDE_STEP3_DURATION = 0.3f;
    const float QUEST_BUTTON_SCALE_FACTOR = 1.3f;

    static readonly Vector2 QUEST_NOTICE_OGIRINAL_POSITION = new(10, 10), QUEST_NOTICE_POSITION_TERM = new(30, 50);
    static readonly Vector2 QUEST_NOTICE_START_POSITION = new(-110, 10);
    static readonly Vector2 QUEST_NOTICE_STEP1_POSITION = new(80, 180), QUEST_NOTICE_STEP2_POSITION = new(110, 45);
    static readonly Vector3 QUEST_NOTICE_STEP1_SCALE = new(1.2f, 1.2f, 1), QUEST_NOTICE_STEP2_SCALE = new(0.3f, 0.3f, 1);
    static readonly Quaternion QUEST_NOTICE_START_ROTATION = EngineMath.Euler(new(0, 45, 45));
    static readonly Quaternion QUEST_NOTICE_END_ROTATION = EngineMath.Euler(new(0, 0, 60));

    /// <summary>The boards that are shown, the oldest first.</summary>
    List<RectTransform> noticeBoards = [];

    /// <summary>The normal size of the story's button; null until a board has reached it.</summary>
    Vector3? originalQuestBtnScale;

    /// <summary>
    /// The loop ends because `RemoveNoticeBoard` takes the board out of the list. Without boards it
    /// isn't entered, and the button stays as it is.
    /// </summary>
    public override void ClearInnerActions()
    {
        base.ClearInnerActions();
        while (noticeBoards.Count > 0) RemoveNoticeBoard(noticeBoards[^1]);
    }

    /// <summary>Returns the place of a board in the stack. The newest one has slot 0.</summary>
    static Vector2 SlotPosition(int slot) => QUEST_NOTICE_OGIRINAL_POSITION + slot * QUEST_NOTICE_POSITION_TERM;

    static Data Move(RectTransform board, Vector2 from, Vector2 to, float duration, Func<float, float> easing) => new()
    {
        AnimType = AnimationType.AnchoredPosition,
        RectTr = board,
        AnchoredPositionFrom = new(from, 0),
        AnchoredPositionTo = new(to, 0),
        Duration = duration,
        EasingFunc = easing,
    };

    static Data Turn(RectTransform board, Quaternion from, Quaternion to, float duration, Func<float, float> easing) =>
        new() { AnimType = AnimationType.Rotation, RectTr = board, RotationFrom = from, RotationTo = to, Duration = duration, EasingFunc = easing };

    static void ForceQuestButton(bool isForced) => new TownMenu.SetVisibleCall
    {
        Tag = typeof(TownCutsceneSpeechAction).FullName!,
        ForcedVisibleStatus = isForced ? MenuType.StoryQuest : MenuType.None,
    }.Dispatch();

    IEnumerator PlayQuestNotice(string questId)
    {
        if (GameDB.QuestTable.Find(questId) is not { } quest)
        {
            EngineConsole.Warning("새 퀘스트 알림에 유효한 QuestId가 지정되지 않았습니다. QuestId: " + questId);
            yield break;
        }
        var board = AddNoticeBoard(quest);
        // Taken after the board is added, so an unknown quest id uses up no index and leaves no
        // gap in the stack.
        var index = noticeBoards.Count - 1;
        var showing = Launch(CreateChore(ShowNoticeBoard(board, index)));
        yield return WaitFor.Message<CharacterCutsceneSpeech.CutsceneSpeechEnded>();
        showing.Cancel();
        // The slot is worked out now, before the boards begin to be removed: of three boards,
        // index 0 gets slot 2 and index 2 gets slot 0.
        yield return HideNoticeBoard(board, slot: noticeBoards.Count - 1 - index);
        yield return BounceQuestButton();
        RemoveNoticeBoard(board);
    }

    RectTransform AddNoticeBoard(QuestRow quest)
    {
        var board = (RectTransform)TemplatePool.Spawn(QUEST_NOTICE_TEMPLATE_PATH, "UIRoot/CutsceneCanvas", QUEST_NOTICE_OBJECT_NAME)!.Transform;
        board.FindChildByExactPath<Image>("Image")!.Sprite = Resources.Load<Sprite>($"{StoryQuestDB.QUEST_ICON_FOLDER_PATH}/{quest.Icon}");
        TextExForLocalize.SetText(board.FindChildByExactPath<Text>("Content")!, StoryQuestDB.GetLocalizedDesc(quest));
        // Second to last: among 5 children the board gets index 3, and one sibling stays after it
        // at index 4.
        board.SiblingIndex = board.Parent!.ChildCount - 2;
        board.SetActive(false);
        noticeBoards.Add(board);
        return board;
    }

    /// <summary>Returns the movements for a new board, including those of older ones that make room for it.</summary>
    List<Data> ShowNoticeBoard(RectTransform board, int index)
    {
        var arrival = Move(board, QUEST_NOTICE_START_POSITION, SlotPosition(0), QUEST_NOTICE_SHOW_DURATION, Easing.BackOut);
        // The scale is reset because a board from the pool may still have the 0.3 with which its
        // last flight ended.
        arrival.FuncOnStart = () =>
        {
            board.LocalScale = Vector3.One;
            board.SetActive(true);
            SoundModule.PlaySound("QuestNoticeShow");
        };
        List<Data> movements = [arrival, Turn(board, QUEST_NOTICE_START_ROTATION, Quaternion.Identity, QUEST_NOTICE_SHOW_DURATION, Easing.BackOut)];
        // Boards before this one move on by one slot: when index 2 arrives, board 1 goes from slot
        // 0 to 1 and board 0 from slot 1 to 2.
        for (var older = 0; older < index; older++)
            movements.Add(
                Move(noticeBoards[older], SlotPosition(index - older - 1), SlotPosition(index - older), QUEST_NOTICE_AVOID_DURATION, Easing.Linear));
        // The movements share one delay, so that the older boards make room just as the new one
        // comes in.
        foreach (var movement in movements) movement.Delay = QUEST_NOTICE_DELAY + index * QUEST_NOTICE_SHOW_TERM;
        return movements;
    }

    IEnumerator HideNoticeBoard(RectTransform board, int slot)
    {
        // Sets the finished state directly, since the cancelled arrival may have left the board
        // midway, or still inactive.
        board.AnchoredPosition = SlotPosition(slot);
        board.LocalScale = Vector3.One;
        board.LocalRotation = Quaternion.Identity;
        board.SetActive(true);
        ForceQuestButton(isForced: true);
        if (slot > 0) yield return WaitFor.GameSeconds(slot * QUEST_NOTICE_HIDE_TERM);
        yield return Tween(
            Move(board, SlotPosition(slot), QUEST_NOTICE_STEP1_POSITION, QUEST_NOTICE_HIDE_STEP1_DURATION, Easing.BackOut),
            Scale(board, Vector3.One, QUEST_NOTICE_STEP1_SCALE, QUEST_NOTICE_HIDE_STEP1_DURATION, Easing.BackOut));
        SoundModule.PlaySound("PopupClose", delay: 0.2f);
        yield return Tween(
            Move(board, QUEST_NOTICE_STEP1_POSITION, QUEST_NOTICE_STEP2_POSITION, QUEST_NOTICE_HIDE_STEP2_DURATION, Easing.QuartIn),
            Scale(board, QUEST_NOTICE_STEP1_SCALE, QUEST_NOTICE_STEP2_SCALE, QUEST_NOTICE_HIDE_STEP2_DURATION, Easing.QuartIn),
            Turn(board, Quaternion.Identity, QUEST_NOTICE_END_ROTATION, QUEST_NOTICE_HIDE_STEP2_DURATION, Easing.QuartIn));
        board.SetActive(false);
    }

    IEnumerator BounceQuestButton()
    {
        if (TownMenu.GetStoryQuestButton() is not { } button) yield break;
        // The size is measured only once. Boards land 0.3 seconds apart and a bounce takes as
        // long, so a later one could otherwise take a button that is still swollen for the normal
        // size.
        var rest = originalQuestBtnScale ??= button.LocalScale;
        var large = rest * QUEST_BUTTON_SCALE_FACTOR;
        yield return Tween(Scale(button, rest, large, QUEST_NOTICE_HIDE_STEP3_DURATION / 2, Easing.BackOut));
        yield return Tween(Scale(button, large, rest, QUEST_NOTICE_HIDE_STEP3_DURATION / 2, Easing.BackOut));
    }

    /// <summary>Removes a board. After the last one, the story's button goes back to its normal state.</summary>
    void RemoveNoticeBoard(RectTransform board)
    {
        noticeBoards.Remove(board);
        if (board) TemplatePool.Despawn(board);
        // Boards that remain still need the button. Only the last removal restores its size, which
        // a bounce cut short may have left too large, and ends the forced display.
        if (noticeBoards.Count > 0) return;
        if (originalQuestBtnScale is { } scale && TownMenu.GetStoryQuestButton() is { } button) button.LocalScale = scale;
        ForceQuestButton(isForced: false);
    }
}
