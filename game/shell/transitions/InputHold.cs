namespace Varnok;

/// <summary>An input block that its owner can let go on every way out, without lifting a block of somebody else's.</summary>
public sealed class InputHold
{
    bool isHeld;

    /// <param name="isSeen">For a wait for somebody outside; else nothing shows.</param>
    public void Take(bool isSeen = false)
    {
        isHeld = true;
        if (isSeen) InputBlockModule.BlockWaiting();
        else InputBlockModule.Block(message: null, InputBlockModule.Style.None, applyInstantly: false);
    }

    public void Release()
    {
        if (isHeld) InputBlockModule.Allow(applyInstantly: false);
        isHeld = false;
    }
}
