using Newtonsoft.Json;

namespace Varnok.Model;

// This part has what the player knows already, which must not be introduced again after a new login.
public partial class BasicStorage
{
    /// <summary>Lessons, introductions and notices that the player has seen, as one text for the server's copy of the stash.</summary>
    public static string Known
    {
        get
        {
            var text = new StringWriter();
            using var writer = new JsonTextWriter(text);
            writer.StartObject();
            KnownMembers(new(writer));
            writer.EndObject();
            return text.ToString();
        }
        set
        {
            using var reader = new JsonTextReader(new StringReader(value));
            try
            {
                reader.Read();
                reader.StartObject();
                KnownMembers(new(reader));
            }
            catch (JsonException e)
            {
                EngineConsole.Warning("What the player knows can't be read from the server's copy: " + e.Message);
            }
        }
    }

    /// <summary>Names the members in their order in the text. New ones must come at the end.</summary>
    static void KnownMembers(SavedMembers text)
    {
        text.List("Tutorial", Tutorial);
        text.List("ShownMailIds", ShownMailIds);
        text.Value("MannequinRegionVisited", ref MannequinRegionVisited);
        text.Value("MannequinRegionCutscenePlayed", ref MannequinRegionCutscenePlayed);
        text.Value("MannequinMenuSeen", ref MannequinMenuSeen);
        text.Value("IsMagicBoxUnlocked", ref IsMagicBoxUnlocked);
        text.Value("IsCostumeDesignEventUnlocked", ref IsCostumeDesignEventUnlocked);
        text.Value("LastCutscenePlayedButterflyCollectingEventId", ref LastCutscenePlayedButterflyCollectingEventId);
        text.Value("LastButterflyCollectingEventDialogDisplayedTime", ref LastButterflyCollectingEventDialogDisplayedTime);
        text.Value("LastTailorClassEventId", ref LastTailorClassEventId);
        text.Value("TailorClassPopupShown", ref TailorClassPopupShown);
        text.Value("IsNonstopEventBegin", ref IsNonstopEventBegin);
        text.Value("LastAutoPopNonstopEventDate", ref LastAutoPopNonstopEventDate);
        text.Value("IsEvaluated", ref IsEvaluated);
    }
}
