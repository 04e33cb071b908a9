namespace Quorin;

/// <summary>Marks a node that only helps to arrange a scene in an editor. It is destroyed as soon as the game runs.</summary>
public class EditModeOnlyComponent : ScriptComponent
{
    protected override void OnWake()
    {
        Node.SetActive(false);
        SceneNodeEx.Destroy(Node);
    }
}
