namespace Vellicor.Game;

/// <summary>A window that fills itself whenever it is opened.</summary>
public interface iShow
{
    void Show();
}

/// <summary>A window that is opened with what it shows. Null is refused, unless the parameter may be null.</summary>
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

/// <summary>A window in which something happens that was paid for: the back key doesn't close it while that runs.</summary>
public interface iProgress
{
    bool IsBusy { get; }
}

/// <summary>A window that has something to do when it is closed; not when all windows are hidden at once.</summary>
public interface iClosed
{
    void OnClosed();
}

/// <summary>A window that shows something over itself: the back key closes that first.</summary>
public interface iGoBack
{
    /// <summary>True: something was closed, and that was all.</summary>
    bool TryGoBack();
}
