namespace Varnok;

/// <summary>Sounds and music.</summary>
public class SoundModule : Module
{
    public static void PlaySound(string name, float volume, float delay) => Sound.Play(name, volume, delay);
}
