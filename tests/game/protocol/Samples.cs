/*
 * Supplies the protocol tests with their material. It takes the message types from the protocol's
 * table, fills an instance of any of them by reflection, going down through fields and
 * collections, and turns messages into bytes and readers. The filling is the same on each run, so
 * digests of the bytes can be compared with stored ones; the damage follows the Random that the
 * caller passes in.
 */
using System.Collections;
using System.Reflection;
using Varnok.Protocol;

namespace Varnok.Tests;

/// <summary>Creates messages with a value in every field, and damaged bytes as an attacker might send them.</summary>
static class Samples
{
    public static readonly Type[] Messages = [.. new VarnokProtocol().TypeToInfo.Keys];
    public static readonly Type[] Requests = [.. Messages.Where(type => type.IsSubclassOf(typeof(RequestBase)))];

    /// <summary>
    /// Fields declared in MessageCore are left out, so a filled message keeps its header as
    /// constructed.
    /// </summary>
    public static IEnumerable<FieldInfo> FieldsOf(Type type) =>
        type.GetFields().Where(field => !field.IsStatic && field.DeclaringType != typeof(MessageCore));

    /// <summary>Returns a value that depends on the field's name, so that two exchanged fields change the bytes.</summary>
    public static object Filled(Type type, string name = "")
    {
        // Gives 1 to 9973, so no number equals the default 0: an empty name gives 8 and "A" gives
        // (7 * 31 + 65) + 1 = 283. ChangeType throws if the field's type cannot hold the number.
        var number = name.Aggregate(7, (sum, letter) => (sum * 31 + letter) % 9973) + 1;
        // In UTF-8 the last letter takes two bytes, so a length counted in characters would be
        // wrong.
        if (type == typeof(string)) return name + "é";
        if (type == typeof(bool)) return true;
        if (type == typeof(DateTime)) return new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddSeconds(number);
        if (type.IsEnum) return Enum.ToObject(type, number);
        if (type.IsPrimitive) return Convert.ChangeType(number, type);

        var made = Activator.CreateInstance(type)!;
        // Two entries with different names give different keys; for a dictionary, Add gets a key
        // and a value.
        if (made is IEnumerable)
        {
            foreach (var entry in (string[])["1", "2"])
                type.GetMethod("Add")!.Invoke(made, [.. type.GenericTypeArguments.Select(part => Filled(part, name + entry))]);
        }
        foreach (var field in FieldsOf(type)) field.SetValue(made, Filled(field.FieldType, name + field.Name));
        return made;
    }

    public static byte[] Bytes(Action<BinaryWriter> write)
    {
        using var bytes = new MemoryStream();
        write(new BinaryWriter(bytes));
        return bytes.ToArray();
    }

    public static BinaryReader Reader(byte[] bytes) => new(new MemoryStream(bytes));

    /// <summary>Damages bytes with noise, flipped bits, an extreme number or a huge count.</summary>
    public static byte[] Spoiled(byte[] sound, Random random)
    {
        // The copy keeps the caller's bytes intact for further rounds. They must not be empty, as
        // some cases index into them.
        var bytes = sound.ToArray();
        var rest = bytes.AsSpan(random.Next(bytes.Length));
        switch (random.Next(5))
        {
            case 0:
                random.NextBytes(rest);
                break;
            case 1:
                for (var flips = random.Next(1, 4); flips > 0; flips--) bytes[random.Next(bytes.Length)] ^= (byte)(1 << random.Next(8));
                break;
            case 2:
                // Nothing is written when fewer than four bytes are left, so some rounds return
                // undamaged bytes.
                BitConverter.TryWriteBytes(rest, random.GetItems([int.MinValue, -1, int.MaxValue], 1)[0]);
                break;
            case 3:
                rest[0] = 0;
                break;
            default:
                // Seven bits per byte: four times 7 and 3 more make 31 set bits, which is
                // int.MaxValue.
                ReadOnlySpan<byte> highestCount = [0xFF, 0xFF, 0xFF, 0xFF, 0x07];
                highestCount.TryCopyTo(rest);
                break;
        }
        return bytes;
    }
}
