namespace Varnok;

/// <summary>Shows an author on which cells the listed characters stand. It is on the editor's layer of characters.</summary>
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
