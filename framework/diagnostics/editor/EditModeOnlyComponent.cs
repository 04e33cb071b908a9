namespace Quorin;

/// <summary>Marks a node that helps to arrange a scene and is gone as soon as the game runs.</summary>
public class EditModeOnlyComponent : ScriptComponent
{
    protected override void OnWake()
    {
        Node.SetActive(false);
        SceneNodeEx.Destroy(Node);
    }
}
