namespace Varnok;

/// <summary>A switch with several users, each with a tag: on unless one switches it off, and always on while one forces it.</summary>
sealed class TagVote
{
    readonly List<string> refusing = [], forcing = [];

    public bool IsOn => forcing.Count > 0 || refusing.Count == 0;

    /// <summary>Sets what a tag asks for, in place of its earlier request.</summary>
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

    /// <summary>Logs which tags hide a button and which disable it.</summary>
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
