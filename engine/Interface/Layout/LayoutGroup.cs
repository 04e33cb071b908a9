/*
 * Holds the padding and alignment that layouts have in common and takes both roles in a layout: as
 * an item it is asked for lengths, as a driver it sets them.
 */
namespace Engine;

/// <summary>
/// Ordered row by row from the top, three to a row: MiddleRight is 5, so 5 / 3 gives row 1 and 5 %
/// 3 gives column 2.
/// </summary>
public enum Corner { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

/// <summary>What all layouts share. A disabled one can be asked for a single pass.</summary>
public abstract class LayoutGroup : UIComponent, ILayoutItem, ILayoutDriver
{
    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding { get; set; }
    public Corner Alignment { get; set; }

    public float MinWidth => throw new NotImplementedException();
    public float PreferredWidth => throw new NotImplementedException();
    public float FlexibleWidth => throw new NotImplementedException();
    public float MinHeight => throw new NotImplementedException();
    public float PreferredHeight => throw new NotImplementedException();
    public float FlexibleHeight => throw new NotImplementedException();
    public int LayoutPriority => 0;

    public virtual void CalculateHorizontal() => throw new NotImplementedException();
    public virtual void CalculateVertical() => throw new NotImplementedException();
    public virtual void SetHorizontal() => throw new NotImplementedException();
    public virtual void SetVertical() => throw new NotImplementedException();
}
