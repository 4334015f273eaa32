namespace Vellicor.Game;

/// <summary>
/// Marks a static method without parameters that the back key calls. The method closes what it is responsible for, and returns whether there was
/// anything to close. The methods are called in their order until one returns true. If none does, the game asks whether to quit.
/// </summary>
public sealed class BackKeyAttribute(eBackKeyOrder order) : RegisteredAttribute
{
    public eBackKeyOrder Order => order;

    /// <summary>
    /// Calls <paramref name="close"/> if <paramref name="isOpen"/> is true. Returns isOpen, which a method with a <see cref="BackKeyAttribute"/> can return as
    /// its own result.
    /// </summary>
    public static bool CloseIfOpen(bool isOpen, Action close)
    {
        if (isOpen)
            close();
        return isOpen;
    }
}
