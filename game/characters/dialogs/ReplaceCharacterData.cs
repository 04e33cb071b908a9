namespace Varnok;

/// <summary>What a placeholder in a dialog's template asks for; see <see cref="ReplaceCharacterParser"/>.</summary>
public class ReplaceCharacterData
{
    public string CharacterId = "";
    public bool FlipX;
    public CharacterAnimation.AnimType AnimType = CharacterAnimation.AnimType.None;

    /// <summary>The frame to freeze the animation at; -1 lets it play.</summary>
    public int AnimPauseFrame = -1;
    public string? ClippingType;
}
