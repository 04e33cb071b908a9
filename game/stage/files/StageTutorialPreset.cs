using Newtonsoft.Json;
using Varnok.Model;

namespace Varnok;

/// <summary>The templates from which the steps of lessons take their texts and pictures.</summary>
public class StageTutorialPreset
{
    const string TEMPLATES_PATH = "Assets/Varnok/Resources/Stage/StageEditorTutorialActionPreset.json";

    public List<StageTutorialAction> Templates { get; } = [];

    public static StageTutorialPreset? Load() => Parse(ResourcesEx.LoadText(TEMPLATES_PATH));

    /// <summary>Reads the templates; null, with an error in the log, when they can't be read. Without a text, the list is empty.</summary>
    public static StageTutorialPreset? Parse(string? json)
    {
        var preset = new StageTutorialPreset();
        if (string.IsNullOrEmpty(json)) return preset;
        try
        {
            using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
            reader.Read();
            reader.StartObject();
            new SavedMembers(reader).Records("templates", preset.Templates, StageTutorialAction.Members, isRequired: true);
            reader.EndObject();
            return preset;
        }
        catch (Exception e) when (e is JsonException or ArgumentException or FormatException or OverflowException)
        {
            EngineConsole.Error($"File: {TEMPLATES_PATH} / {e.Message}");
            return null;
        }
    }

    /// <summary>Finds the first template with this id; null when there is none.</summary>
    public StageTutorialAction? FindTemplate(string id) => Templates.Find(template => template.Id == id);
}
