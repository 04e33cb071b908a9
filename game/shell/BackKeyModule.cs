namespace Varnok;

/// <summary>What Escape closes.</summary>
public class BackKeyModule : Module
{
    public class CloseDialogCall : MessageBase
    {
        public Dialog Dialog = null!;
    }
}
