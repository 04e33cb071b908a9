namespace Varnok;

/// <summary>On the editor's layer of characters: tells an author on which cells those who are listed here stand.</summary>
public class CharacterView : Component
{
    [RunTimeOnly] public List<CharacterInfo> CharacterInfos { get; } = [];

    public class CharacterInfo
    {
        public string Name = "";
        public bool FlipX;
        public PointF Position;
    }
}
