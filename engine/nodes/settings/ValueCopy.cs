using System.Collections;

namespace Engine;

/// <summary>Copies the value of a setting, with lists and records. References into a copied tree lead to the copies.</summary>
internal static class ValueCopy
{
    public static object? Of(object? value)
    {
        switch (value)
        {
            case null: return null;
            case Transform transform: return (transform.Node.Twin as SceneNode)?.Transform ?? transform;
            case EngineObject o: return o.Twin ?? o;
            case Array array:
                var copies = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
                for (var i = 0; i < copies.Length; i++) copies.SetValue(Of(array.GetValue(i)), i);
                return copies;
            case IList list:
                var entries = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var entry in list) entries.Add(Of(entry));
                return entries;
        }
        var type = value.GetType();
        if (SettingTypes.IsValue(type)) return value;
        var record = Activator.CreateInstance(type)!;
        Members(value, record);
        return record;
    }

    /// <summary>Copies all settings to another object. One that fails is reported, and the others are still copied.</summary>
    public static void Members(object from, object to)
    {
        foreach (var member in MemberPlan.Of(from.GetType()).Members)
            try
            {
                member.Copy(from, to);
            }
            catch (Exception exception)
            {
                EngineConsole.Exception(exception);
            }
    }
}
