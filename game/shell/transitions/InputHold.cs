namespace Varnok;

/// <summary>An unseen input block that its owner can let go on every way out, without lifting a block of somebody else's.</summary>
public sealed class InputHold
{
    bool isHeld;

    public void Take()
    {
        isHeld = true;
        InputBlockModule.Block(message: null, InputBlockModule.Style.None, applyInstantly: false);
    }

    public void Release()
    {
        if (isHeld) InputBlockModule.Allow(applyInstantly: false);
        isHeld = false;
    }
}
