namespace Varnok;

/// <summary>The choice of clothes that a scene offers. It has to be there before any scene plays: the scene waits for its answer.</summary>
public class ClothSelectionCanvasController : Module
{
    public class Selected : MessageBase
    {
        public CostumeItem Item;
    }

    /// <summary>There is no screen yet: the first piece is taken.</summary>
    public static void Show(Character targetCharacter, List<CostumeItem> items)
    {
        targetCharacter.SetCostume(items[0]);
        new Selected { Item = items[0] }.Dispatch();
    }
}
