namespace Varnok;

/// <summary>Blocks input for one owner, who can always call <see cref="Release"/> without ending somebody else's block.</summary>
public sealed class InputHold
{
    bool isHeld;

    /// <param name="isSeen">True to show the player that the game is waiting; otherwise nothing is visible.</param>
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
