namespace Varnok;

/// <summary>Where the logo stands in a picture.</summary>
public class LogoDetailMenu
{
    /// <summary>With the clock.</summary>
    public enum LogoType { LeftDown, LeftUp, RightUp, RightDown }
}
