namespace Varnok;

public static class UIHelper
{
    /// <summary>Widgets that are numbered from 1 on, such as "Slots/Slot1", "Slots/Slot2".</summary>
    public static T?[] GetWidgetArray<T>(string pathPrefix, int count) where T : class =>
        [.. Enumerable.Range(1, count).Select(number => TransformEx.Find(pathPrefix + number)?.GetComponent<T>())];
}
