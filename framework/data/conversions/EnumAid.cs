namespace Quorin;

/// <summary>Keeps the boxed object and the name of each 32-bit enum value, so that they are created only once. For one thread.</summary>
public sealed class EnumAid
{
    readonly Dictionary<Type, Dictionary<int, ValueInfo>> typeMap = [];

    public readonly record struct ValueInfo(object Boxed, string String);

    public object ToBoxed<T>(T value) where T : struct, Enum => GetValueInfo(value).Boxed;
    public string ToString<T>(T value) where T : struct, Enum => GetValueInfo(value).String;

    public ValueInfo GetValueInfo<T>(T value) where T : struct, Enum
    {
        if (!typeMap.TryGetValue(typeof(T), out var values)) typeMap[typeof(T)] = values = [];
        var number = BitConvert.Enum32ToInt(value);
        if (!values.TryGetValue(number, out var info)) values[number] = info = new(value, value.ToString());
        return info;
    }
}
