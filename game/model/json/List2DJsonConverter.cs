/*
 * Carries a List2D of whatever element type through its private or public fields, which the base
 * class finds by name with reflection. Writing and reading go through the members in the same
 * order, so a change to one side needs the same change to the other.
 */
using System.Collections;
using Newtonsoft.Json;

namespace Quorin;

/// <summary>Converts a grid as its width, its height and its elements, row by row.</summary>
public sealed class List2DJsonConverter : PositionalJsonConverter
{
    const string WIDTH = "width", HEIGHT = "height", RAW_LIST = "rawList";

    public override bool CanConvert(Type objectType) => objectType.IsGenericOf(typeof(List2D<>));

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        WriteFields(writer, value!, serializer, WIDTH, HEIGHT, RAW_LIST);

    protected override object ReadMembers(JsonReader reader, Type type, JsonSerializer serializer)
    {
        var width = NextInt(reader);
        var height = NextInt(reader);
        var grid = Activator.CreateInstance(type)!;
        var elements = (IList)ReadField(reader, grid, RAW_LIST, serializer);
        // The product is taken as a long: 65536 by 65536 is 4294967296, where int arithmetic would
        // wrap to 0 and accept an empty list.
        if (width < 0 || height < 0 || elements.Count != (long)width * height)
            throw new JsonSerializationException($"A grid of {width} by {height} has {elements.Count} elements at '{reader.Path}'.");
        Field(grid, WIDTH).SetValue(grid, width);
        Field(grid, HEIGHT).SetValue(grid, height);
        return grid;
    }
}
