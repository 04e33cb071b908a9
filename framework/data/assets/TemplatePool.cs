namespace Quorin;

/// <summary>Instances of templates that come and go often.</summary>
public static class TemplatePool
{
    public static void Cleanup() { }
}
