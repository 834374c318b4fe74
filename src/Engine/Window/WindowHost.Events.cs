/*
 * Translates SDL events into the game's own input and acts on those about the window itself. Take
 * gets one event at a time, and most of them go on through Receive with their place converted to
 * canvas units. Mouse and fingers share the same pointer messages and differ only in their number.
 * Closing and changes of sight are posted instead, so that they run from the queue and not in the
 * middle of an event. A press also depends on the time of the press before it, which is kept in a
 * field.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brelta.Engine;

// What the system reports, handed on in the game's own words.
public sealed unsafe partial class WindowHost
{
    const long Mouse = 0;

    /// <summary>How far one notch of the wheel moves a list, in canvas units.</summary>
    const float WheelNotch = 160;

    /// <summary>
    /// Events without a case are dropped, and so are the mouse buttons other than the left one.
    /// </summary>
    void Take(in SDL_Event input)
    {
        switch (input.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_TERMINATING:
                Quit();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                Post(CloseOrAsk);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN or SDL_EventType.SDL_EVENT_DID_ENTER_BACKGROUND:
                ChangeSight(isHidden: true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_DID_ENTER_FOREGROUND:
                ChangeSight(isHidden: false);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                SDL_DisableScreenSaver();
                Root.Announce(AppEvent.Returned);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                SDL_EnableScreenSaver();
                // A button let go over another window may never be reported here, so pointers that
                // are still down are given up now.
                Receive(new PointersLost());
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                FitCanvas();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                // The surface still holds the last picture, so the whole window is shown again
                // without drawing anything anew.
                surface.Show([windowArea]);
                break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when input.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Press(input.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when input.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Receive(new PointerUp(Mouse, OnCanvas(input.button.x, input.button.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Receive(new PointerMove(Mouse, OnCanvas(input.motion.x, input.motion.y)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // Only the sideways part changes its sign: a notch of y = 1 becomes (0, 160), one
                // of x = 1 becomes (-160, 0).
                Receive(new Wheel(OnCanvas(input.wheel.mouse_x, input.wheel.mouse_y), new Vector2(-input.wheel.x, input.wheel.y) * WheelNotch));
                break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Receive(new PointerDown(Finger(input.tfinger), OnCanvas(input.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Receive(new PointerMove(Finger(input.tfinger), OnCanvas(input.tfinger)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                // A cancelled finger ends its pointer as well, but the last argument lets the
                // receiver tell it from a real release.
                Receive(new PointerUp(Finger(input.tfinger), OnCanvas(input.tfinger), input.Type == SDL_EventType.SDL_EVENT_FINGER_CANCELED));
                break;

            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                var key = KeyOf(input.key.key);
                // A repeat that must not act again is still delivered, as Key.Other with its
                // modifiers. Other keys, such as Backspace, keep their meaning while held.
                Receive(new KeyDown(input.key.repeat && ActsOnce(key) ? Key.Other : key, ModifiersOf(input.key.mod)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // The bytes belong to SDL, so they are copied into a string while the event is
                // being handled.
                Receive(new TextTyped(Marshal.PtrToStringUTF8((nint)input.text.text) ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                // SDL gives a start of -1 when the place is not set, which counts as the beginning
                // here.
                Receive(new TextComposing(Marshal.PtrToStringUTF8((nint)input.edit.text) ?? "", Math.Max(0, input.edit.start)));
                break;
        }
    }

    /// <summary>Nobody sees a question behind another program's window.</summary>
    void CloseOrAsk()
    {
        // IsQuitting is read only after this call, as closing may end the game. If it goes on, the
        // window comes to the front.
        CloseWindow();
        if (!IsQuitting)
            ComeForward();
    }

    /// <summary>Under X11 with a window manager, a press without length is reported twice.</summary>
    void Press(in SDL_MouseButtonEvent button)
    {
        const ulong Echo = 30 * SDL_NS_PER_MS;
        // Timestamps are in nanoseconds. After a press at 100 ms, one at 120 ms is dropped and one
        // at 130 ms counts. Adding to the earlier time avoids a subtraction that could wrap around
        // in unsigned numbers.
        if (button.timestamp >= lastPress + Echo)
            Receive(new PointerDown(Mouse, OnCanvas(button.x, button.y)));
        // Dropped presses count too, so the next one is measured from the latest report, not from
        // the latest accepted press.
        lastPress = button.timestamp;
    }

    /// <summary>Held down, a back key leads back one step, not all the way, and Enter sends once. Only lines it breaks again and again.</summary>
    bool ActsOnce(Key key) => key is Key.Back or Key.Space || (key == Key.Enter && Input.Focus is not TextField { Multiline: true });

    /// <summary>The game hears of it in the next frame, which comes at once: after a long rest its clocks are behind until then.</summary>
    void ChangeSight(bool isHidden)
    {
        // The flag is set at once, while IsHidden changes only when the posted call runs.
        hasSightChanged = true;
        Post(() => IsHidden = isHidden);
    }

    /// <summary>Fingers are counted from 1, the mouse is 0.</summary>
    static long Finger(in SDL_TouchFingerEvent finger) => (long)finger.fingerID + 1;

    /// <summary>
    /// SDL reports fingers as shares of the window: 0.25 in a window 800 wide is 200 window units,
    /// which the other overload takes from there.
    /// </summary>
    Vector2 OnCanvas(in SDL_TouchFingerEvent finger)
    {
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        return OnCanvas(finger.x * width, finger.y * height);
    }

    /// <summary>
    /// Window units become pixels first, since the display converts from those: at a density of 2,
    /// 200 units are 400 pixels. StartTyping goes the opposite way, so both must agree on the
    /// units.
    /// </summary>
    Vector2 OnCanvas(float x, float y) => display.ToCanvas(new Vector2(x, y) * SDL_GetWindowPixelDensity(window));

    /// <summary>
    /// Keys not listed become Key.Other and are still reported. Both Enter keys count as one, and
    /// so do Escape and the back key of a device.
    /// </summary>
    static Key KeyOf(SDL_Keycode key) => key switch
    {
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Back,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        SDL_Keycode.SDLK_TAB => Key.Tab,
        SDL_Keycode.SDLK_BACKSPACE => Key.Backspace,
        SDL_Keycode.SDLK_DELETE => Key.Delete,
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_A => Key.A,
        SDL_Keycode.SDLK_C => Key.C,
        SDL_Keycode.SDLK_V => Key.V,
        SDL_Keycode.SDLK_X => Key.X,
        SDL_Keycode.SDLK_Y => Key.Y,
        SDL_Keycode.SDLK_Z => Key.Z,
        _ => Key.Other,
    };

    static Modifiers ModifiersOf(SDL_Keymod pressed)
    {
        // On a Mac the Command key plays the part of Control, so the game can test one modifier
        // for its shortcuts everywhere. Control itself is reported as System there: Ctrl+Shift
        // gives Shift and System on a Mac, but Shift and Control elsewhere.
        var (command, system) = OperatingSystem.IsMacOS() ? (SDL_Keymod.SDL_KMOD_GUI, SDL_Keymod.SDL_KMOD_CTRL) : (SDL_Keymod.SDL_KMOD_CTRL, SDL_Keymod.SDL_KMOD_GUI);
        // Each mask covers the left and the right key, so either is enough.
        return ((pressed & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? Modifiers.Shift : 0)
            | ((pressed & command) != 0 ? Modifiers.Control : 0)
            | ((pressed & SDL_Keymod.SDL_KMOD_ALT) != 0 ? Modifiers.Alt : 0)
            | ((pressed & system) != 0 ? Modifiers.System : 0);
    }
}
