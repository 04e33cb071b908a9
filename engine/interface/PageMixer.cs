namespace Engine;

/// <summary>Lets the graphics below it share draw calls across pages; for lists whose cells each bring a picture of their own.</summary>
public sealed class PageMixer : UIComponent, IDrawFilter
{
    void IDrawFilter.Apply(ref DrawLook look) => look.MixesPages = true;
}
