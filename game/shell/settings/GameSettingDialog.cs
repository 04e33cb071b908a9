namespace Varnok;

/// <summary>The settings. The gear of the town's menu opens them.</summary>
public class GameSettingDialog : Module
{
    public class DialogShowCall : MessageBase;
}
