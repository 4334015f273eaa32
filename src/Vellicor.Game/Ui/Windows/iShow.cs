namespace Vellicor.Game;

/// <summary>
/// A component that fills its window each time the window is opened. A component that needs values for this implements one of the interfaces with type
/// parameters instead, such as <see cref="iShow{T}"/>.
/// </summary>
public interface iShow
{
    void Show();
}

/// <summary>A component that fills its window with one value. Null is only accepted when the parameter's type is nullable.</summary>
public interface iShow<in T>
{
    void Show(T value);
}

public interface iShow<in T1, in T2>
{
    void Show(T1 first, T2 second);
}

public interface iShow<in T1, in T2, in T3>
{
    void Show(T1 first, T2 second, T3 third);
}

public interface iShow<in T1, in T2, in T3, in T4>
{
    void Show(T1 first, T2 second, T3 third, T4 fourth);
}

/// <summary>A component of a window in which something runs for some time, for example the reinforcing of an item.</summary>
public interface iProgress
{
    /// <summary>Whether something is running. Until it ends, the back key doesn't close the window.</summary>
    bool IsBusy { get; }
}

/// <summary>A component that is told when its window closes. It isn't told when <see cref="WindowManager.CloseAll"/> hides all windows.</summary>
public interface iClosed
{
    void OnClosed();
}

/// <summary>A component that can show a page in place of the window's content. The back key closes the page first, and then the window.</summary>
public interface iGoBack
{
    /// <summary>Closes the open page. Returns false if no page is open, so that the back key closes the window instead.</summary>
    bool TryGoBack();
}
