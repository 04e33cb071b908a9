/*
 * PointerState calls these as a pointer presses, drags, scrolls or crosses nodes, passing one
 * event object that it reuses, so copy what must outlast the call.
 */
namespace Engine;

public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
public interface IPointerClick { void OnPointerClick(PointerEvent e); }
public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
public interface IPointerScroll { void OnPointerScroll(PointerEvent e); }
/// <summary>
/// Comes with the press, before any movement, so that a gliding list can stop.
/// </summary>
public interface IPotentialDrag { void OnPotentialDrag(PointerEvent e); }
public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IEndDrag { void OnEndDrag(PointerEvent e); }
public interface IDrop { void OnDrop(PointerEvent e); }
