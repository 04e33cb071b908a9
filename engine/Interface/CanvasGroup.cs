namespace Engine;

/// <summary>Fades, silences or lets through a whole subtree.</summary>
public sealed class CanvasGroup : UIComponent
{
    /// <summary>At 0 the subtree is still hit.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Off: widgets below answer nothing, but raw clicks on graphics still arrive.</summary>
    public bool Interactable { get; set; } = true;
    public bool BlocksRaycasts { get; set; } = true;
    public bool IgnoreParents { get; set; }
}
