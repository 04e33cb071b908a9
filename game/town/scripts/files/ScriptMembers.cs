using Newtonsoft.Json;

namespace Varnok;

/// <summary>The forms of value that scripts have, beyond those of the saves. Each is read or written by the same call.</summary>
static class ScriptMembers
{
    public static void Text(this SavedMembers file, string key, ref string field)
    {
        file.Required(key, ref field);
        field ??= "";
    }

    public static void OptionalText(this SavedMembers file, string key, ref string field)
    {
        file.Value(key, ref field);
        field ??= "";
    }

    public static void OptionalEnumName<T>(this SavedMembers file, string key, ref T field) where T : struct, Enum
    {
        if (file.Has(key)) file.EnumName(key, ref field);
    }

    /// <summary>Whether the key comes next. A writer leaves none out.</summary>
    public static bool Has(this SavedMembers file, string key) => file.Reader?.IsPropertyName(key) ?? true;

    /// <summary>An element that is no text counts as an empty one.</summary>
    /// <param name="allowSingle">One value may stand there without an array.</param>
    public static void Texts(this SavedMembers file, string key, List<string> list, bool allowSingle = false)
    {
        file.Writer?.Property(key, list);
        if (file.Reader is not { } reader) return;
        list.Clear();
        reader.PropertyName(key);
        if (allowSingle && reader.TokenType != JsonToken.StartArray)
        {
            list.Add(TakeText(reader));
            return;
        }
        reader.StartArray();
        while (!reader.TryEndArray()) list.Add(TakeText(reader));
    }

    /// <summary>"UseCellCenter" and a point on the grid. Without the first, the point is a cell in whole numbers.</summary>
    public static void Place(this SavedMembers file, string key, ref bool useCellCenter, ref PointF place)
    {
        if (!file.Has("UseCellCenter"))
        {
            var cell = PointI.Zero;
            file.Object(key, ref cell, (members, ref point) =>
            {
                members.Required("X", ref point.x);
                members.Required("Y", ref point.y);
            });
            useCellCenter = true;
            place = new(cell);
            return;
        }
        file.Required("UseCellCenter", ref useCellCenter);
        file.Object(key, ref place, (members, ref point) =>
        {
            members.Required("X", ref point.x);
            members.Required("Y", ref point.y);
        });
    }

    public static void Reward(this SavedMembers file, string key, ref RewardInfo? reward)
    {
        if (file.Writer is { } writer)
            RewardInfo.Serialize(writer.PropertyName(key), reward ?? throw new InvalidOperationException($"An action without its {key} cannot be written"));
        if (file.Reader is not { } reader) return;
        reader.PropertyName(key);
        RewardInfo.Deserialize(reader, out reward);
    }

    static string TakeText(JsonReader reader)
    {
        if (reader.TryValue(out string? text)) return text ?? "";
        var (token, place) = (reader.TokenType, reader.GetLineInfo());
        reader.DropValue();

        // At the end of a file that was cut off nothing is left to drop.
        if (reader.TokenType == token && reader.GetLineInfo() == place) reader.ThrowNoSuchValue<string>();
        return "";
    }
}
