/*
 * Callbacks around selection and keys: InputField begins editing on select, reads typed text on
 * update and ends on deselect.
 */
namespace Engine;

public interface ISelect { void OnSelect(UIEvent e); }
public interface IDeselect { void OnDeselect(UIEvent e); }
public interface IUpdateSelected { void OnUpdateSelected(UIEvent e); }
public interface ISubmit { void OnSubmit(UIEvent e); }
public interface ICancel { void OnCancel(UIEvent e); }
public interface IMove { void OnMove(AxisEvent e); }
