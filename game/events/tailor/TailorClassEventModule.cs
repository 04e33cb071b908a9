using System.Collections;

namespace Varnok;

/// <summary>The tailor class event.</summary>
public class TailorClassEventModule : Module
{
    /// <summary>Shows how the class begins or has ended; succeeds when something was shown.</summary>
    public class OpenDialogReq : SuccessRequestBase
    {
        public bool FinishOnly, FromMenu;
    }

    public int TailorClassWinCount => 0;

    /// <summary>The thumbnail of the costume that comes next, for a stage, where none can be drawn.</summary>
    public Sprite? NextRewardSprite => null;

    /// <summary>No class is scheduled yet.</summary>
    public bool IsEventOn() => false;

    /// <summary>Explains the class while one is on.</summary>
    public IEnumerator NoticePopup(bool fromProgress) { yield break; }

    /// <summary>The stage just won has counted for the class.</summary>
    public bool IsEventProceed => false;

    /// <summary>What the stage just won has earned; it has no id when that is nothing.</summary>
    public EventRewardDB.Item LastRewardItem { get; } = new();

    public bool IsRewarded() => !string.IsNullOrEmpty(LastRewardItem.Id);
    public void SetEventOn() { }
    public void AddWinCount() { }
}
