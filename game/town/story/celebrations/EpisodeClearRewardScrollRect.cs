namespace Varnok;

/// <summary>Beside the scroll view of an episode's clothes: it stops rolling by itself once the player drags it.</summary>
public class EpisodeClearRewardScrollRect : ScriptComponent, IBeginDrag
{
    public void OnBeginDrag(PointerEvent e) => new EpisodeClearDialog.StopAutoScrollCall().Dispatch();
}
