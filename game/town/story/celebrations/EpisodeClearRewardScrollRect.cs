namespace Varnok;

/// <summary>Stops an episode's costumes from scrolling by themselves as soon as the player drags them.</summary>
public class EpisodeClearRewardScrollRect : ScriptComponent, IBeginDrag
{
    public void OnBeginDrag(PointerEvent e) => new EpisodeClearDialog.StopAutoScrollCall().Dispatch();
}
