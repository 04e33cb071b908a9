namespace Varnok;

/// <summary>The character that a placeholder in a template asks for, read by <see cref="ReplaceCharacterParser"/>.</summary>
public class ReplaceCharacterData
{
    public string CharacterId = "";
    public bool FlipX;
    public CharacterAnimation.AnimType AnimType = CharacterAnimation.AnimType.None;

    /// <summary>The frame at which the animation stands still; -1 lets it play.</summary>
    public int AnimPauseFrame = -1;
    public string? ClippingType;
}
