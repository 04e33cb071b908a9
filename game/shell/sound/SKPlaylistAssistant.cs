/*
 * Relays a playlist controller's song events as messages from waking until destruction, so that
 * receivers need no subscription to the controller itself.
 */
namespace Varnok;

/// <summary>Sits beside a playlist controller and sends messages when its songs change or end.</summary>
public class SKPlaylistAssistant : ScriptComponent
{
    /// <summary>
    /// One instance serves every change and is refilled before each dispatch, so a receiver that
    /// needs the values later must copy them.
    /// </summary>
    static readonly SongChanged songChangedMsg = new();
    static readonly SongEnded songEndedMsg = new();

    PlaylistController controller = null!;

    public class SongChanged : MessageBase
    {
        public string NewSongName = "";
        public PlaylistController ListController = null!;
    }

    public class SongEnded : MessageBase
    {
        public string SongName = "";
        public PlaylistController ListController = null!;
    }

    protected override void OnWake()
    {
        // The controller must be a component that GetComponent finds here, as the subscriptions
        // below use it unchecked.
        controller = GetComponent<PlaylistController>()!;
        controller.SongChanged += TellChange;
        controller.SongEnded += TellEnd;
    }

    protected override void OnDestroy()
    {
        controller.SongChanged -= TellChange;
        controller.SongEnded -= TellEnd;
    }

    /// <summary>
    /// Passes on the song's own name and leaves out clipName, so receivers must not compare
    /// NewSongName with clip names.
    /// </summary>
    void TellChange(string clipName, Song song)
    {
        (songChangedMsg.NewSongName, songChangedMsg.ListController) = (song.Name, controller);
        songChangedMsg.Dispatch();
    }

    void TellEnd(string songName)
    {
        (songEndedMsg.SongName, songEndedMsg.ListController) = (songName, controller);
        songEndedMsg.Dispatch();
    }
}
