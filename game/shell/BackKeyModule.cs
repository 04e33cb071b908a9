namespace Varnok;

/// <summary>What Escape closes.</summary>
public class BackKeyModule : Module
{
    public class CloseDialogCall : MessageBase
    {
        public Dialog Dialog = null!;
    }

    public class CloseBGMPlayerCall : MessageBase;

    /// <summary>To the screens that open on the canvas of the settings.</summary>
    public class CloseCostumDialogCall : MessageBase;
    public class CloseWardrobeCall : MessageBase;
    public class ExitScreenshotModeCall : MessageBase;
    public class HideWorldMapCall : MessageBase;
}
