namespace Varnok;

public static class UIHelper
{
    /// <summary>Finds components on nodes that are numbered from 1, such as "Slots/Slot1", "Slots/Slot2"; null for missing ones.</summary>
    public static T?[] GetWidgetArray<T>(string pathPrefix, int count) where T : class =>
        [.. Enumerable.Range(1, count).Select(number => TransformEx.Find(pathPrefix + number)?.GetComponent<T>())];
}
