namespace Quorin;

public static class RectExtMethod
{
    /// <summary>Grows the rectangle on every side. A negative amount moves only the left and top edges, inwards.</summary>
    public static Rect Inflate(this Rect rect, float amount)
    {
        var growth = amount > 0 ? 2 * amount : amount;
        return new(rect.x - amount, rect.y - amount, rect.width + growth, rect.height + growth);
    }
}
