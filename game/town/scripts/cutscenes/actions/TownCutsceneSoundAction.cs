using System.Collections;

namespace Varnok;

/// <summary>Plays a sound once or several times. A click cuts it short.</summary>
public class TownCutsceneSoundAction() : TownCutsceneAction(ActionType.Sound)
{
    public string SoundName = "";

    /// <summary>How often the sound is played; 0 repeats it until the player clicks.</summary>
    public int Repeat = 1;

    /// <param name="delay">The seconds before each time that the sound is played.</param>
    public static IEnumerator PlaySoundAction(string soundName, int repeat, float delay)
    {
        for (var played = 0; repeat == 0 || played < repeat; played++)
        {
            var sound = Chore.Execute(SoundModule.PlaySoundAndWaitUntilFinished(soundName, delay: delay));
            var isHeard = sound.IsExecuting;
            if (!isHeard && repeat != 0) yield break;

            // A sound that is muted or missing ends at once. With endless repeats, this then waits for the click in silence.
            var end = WaitFor.Messages();
            end.Kind<TownCutscene.ForegroundClicked>();
            if (isHeard) end.Kind<SoundModule.PlayCompleted>(soundName);
            yield return end;
            if (end.Message is not TownCutscene.ForegroundClicked) continue;
            sound.Cancel();
            SoundModule.StopSound(soundName);
            yield break;
        }
    }

    public override IEnumerator DoAction(bool instantApply)
    {
        if (instantApply) yield break;
        yield return WaitDelay();
        yield return PlaySoundAction(SoundName, Repeat, delay: 0);
    }

    internal override void Members(SavedMembers file)
    {
        file.Text("SoundName", ref SoundName);
        file.Required("Repeat", ref Repeat);
        TimingMembers(file);
    }
}
