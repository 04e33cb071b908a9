namespace Varnok;

/// <summary>
/// A switch that many hold at once, each under a tag of its own. It is on unless a tag holds it off; a tag that forces it on beats them all.
/// </summary>
sealed class TagVote
{
    readonly List<string> refusing = [], forcing = [];

    public bool IsOn => forcing.Count > 0 || refusing.Count == 0;

    /// <summary>Takes the place of whatever this tag asked for before.</summary>
    public void Cast(string tag, bool value, bool forced)
    {
        Keep(refusing, tag, !value);
        Keep(forcing, tag, forced);
    }

    public void ClearRefusals() => refusing.Clear();

    public void Clear()
    {
        refusing.Clear();
        forcing.Clear();
    }

    /// <summary>Logs who hides a button, and who disables it.</summary>
    public static void Print(object name, object state, Button button, TagVote visible, TagVote enable)
    {
        EngineConsole.Info($"MENU {name} is {state}, enabled = {button.Enabled} | showing = {visible.forcing.Count}, "
            + $"hiding = {visible.refusing.Count}, enable = {enable.forcing.Count}, disable = {enable.refusing.Count}");
        PrintTags("Forced shown by", visible.forcing);
        PrintTags("hidden by", visible.refusing);
        PrintTags("Force enabled by", enable.forcing);
        PrintTags("disabled by", enable.refusing);

        void PrintTags(string what, List<string> tags)
        {
            if (tags.Count > 0) EngineConsole.Info($"MENU {name} is {what}" + string.Concat(tags.Select(tag => $" [{tag}]")));
        }
    }

    static void Keep(List<string> tags, string tag, bool isKept)
    {
        if (!isKept) tags.Remove(tag);
        else if (!tags.Contains(tag)) tags.Add(tag);
    }
}
