using Newtonsoft.Json;

namespace Varnok;

/// <summary>Reads and writes values in forms that scripts have, but saves don't. The same call does both.</summary>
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

    /// <summary>Whether this key comes next. Always true when writing, because no key is left out.</summary>
    public static bool Has(this SavedMembers file, string key) => file.Reader?.IsPropertyName(key) ?? true;

    /// <summary>Handles a list of texts. An element that is no text counts as an empty one.</summary>
    /// <param name="allowSingle">Whether a single value may be there without an array.</param>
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

    /// <summary>Handles "UseCellCenter" and a point on the grid. If the first is missing, the point is a cell in whole numbers.</summary>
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

        // At the end of a file that was cut off, nothing is left to drop, and reading on would never end.
        if (reader.TokenType == token && reader.GetLineInfo() == place) reader.ThrowNoSuchValue<string>();
        return "";
    }
}
