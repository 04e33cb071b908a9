namespace Varnok;

/// <summary>Asks in a fixed order what is to be done each time the board has come to rest.</summary>
public class FlowControl : ResettableEntity
{
    public enum Step { NextScene, CubeBooster, GiftBox, Shuffle, StageFinish, ActiveAdviser }

    /// <summary>What a step wants next: go on, run the steps anew, or nothing more in this play.</summary>
    public enum Control { Continue, Reset, Stop }

    /// <summary>Sent with its step as filter.</summary>
    public class FlowControlRequest : RequestBase
    {
        public Step Step;
        public Control Control;
    }

    public class DoFlowControlCall : MessageBase;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
