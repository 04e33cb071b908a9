/*
 * Maps a row field's type to the word expected beneath its column and to the function that parses
 * its cells. GameTable asks for both per column. Enums bypass the dictionary; any other type must
 * be in kinds, or the lookup throws.
 */
using System.Reflection;

namespace Varnok;

/// <summary>Knows how tables write the type of a column, and how its cells are read.</summary>
static class TableCells
{
    static readonly Dictionary<Type, (string Word, Func<string, object> Read)> kinds = new()
    {
        [typeof(int)] = ("int", cell => TableLoader.ReadInt(cell)),
        [typeof(float)] = ("float", cell => TableLoader.ReadFloat(cell)),
        [typeof(string)] = ("string", cell => cell.Trim()),
        [typeof(bool)] = ("bool", cell => TableLoader.ReadBool(cell)),
        [typeof(List<string>)] = ("List<string>", TableLoader.ReadStringList),
        [typeof(DateTime)] = ("DateTime(UTC)", cell => TableLoader.ReadDateTimeUtc(cell))
    };

    /// <summary>
    /// The flags find only a non-public method; were ReadEnum public, this would be null.
    /// </summary>
    static readonly MethodInfo readEnum = typeof(TableCells).GetMethod(nameof(ReadEnum), BindingFlags.NonPublic | BindingFlags.Static)!;

    /// <summary>
    /// PartKind, for example, gives "Enum.Varnok.PartKind".
    /// </summary>
    public static string WordOf(Type type) => type.IsEnum ? "Enum.Varnok." + type.Name : kinds[type].Word;

    /// <summary>
    /// The delegate is made once per column, so reading a cell needs no reflection to find its
    /// parser.
    /// </summary>
    public static Func<string, object> ReaderOf(Type type) =>
        type.IsEnum ? readEnum.MakeGenericMethod(type).CreateDelegate<Func<string, object>>() : kinds[type].Read;

    static object ReadEnum<T>(string cell) where T : struct, Enum => EnumConvert.ToBoxed(TableLoader.ReadEnum<T>(cell));
}
