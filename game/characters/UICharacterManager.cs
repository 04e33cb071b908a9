namespace Varnok;

/// <summary>Characters beside dialogs.</summary>
public class UICharacterManager : Module;
