using System.Runtime.CompilerServices;

namespace Vellicor.Engine;

// A world keeps one object of each type: singletons, services and shared states.
public sealed partial class World
{
    const int InitialSlotCount = 64;

    /// <summary>The services, singletons and shared states of this world. Each type has one element, at the index that <see cref="SlotIndex{T}"/> gives to it.</summary>
    object?[] slots = new object?[InitialSlotCount];

    /// <summary>The service that implements an interface such as <see cref="IClipboard"/> in this world.</summary>
    public T GetService<T>() where T : class =>
        GetSlot<T>() ?? throw new InvalidOperationException($"This world has no {typeof(T).Name}.");

    public void SetService<T>(T service) where T : class => GetSlot<T>() = service;

    /// <summary>
    /// The only object of this type in the world, created when it is first asked for. It carries what would otherwise be static fields of a class, so
    /// that worlds don't influence one another.
    /// </summary>
    public T GetSharedState<T>() where T : class, new() => GetSlot<T>() ??= new T();

    /// <summary>Provides services that need neither window nor sound. The program's window and tests replace those that they need.</summary>
    void SetDefaultServices()
    {
        var desktop = new HeadlessDesktop();
        SetService<IClipboard>(desktop);
        SetService<IBrowser>(desktop);
        SetService<IMachine>(desktop);
        SetService<IWindow>(desktop);

        var images = new PlaceholderImages();
        SetService<IImageSource>(images);
        SetService<ITextMeasure>(images);

        SetService<ISounds>(new SilentSounds());
    }

    /// <summary>The world's object of a type, or null if it has none.</summary>
    internal T? FindObject<T>() where T : class => GetSlot<T>();

    internal void SetObject<T>(T? worldObject) where T : class => GetSlot<T>() = worldObject;

    /// <summary>
    /// A reference to the array element that contains this world's service or singleton of a type. An array is faster than a dictionary, and battles
    /// read singletons all the time.
    /// </summary>
    ref T? GetSlot<T>() where T : class
    {
        int index = SlotIndex<T>.Value;
        if (index >= slots.Length)
            Array.Resize(ref slots, Math.Max(index + 1, slots.Length * 2));
        return ref Unsafe.As<object?, T?>(ref slots[index]);
    }

    static class SlotIndex
    {
        static int last = -1;

        public static int GetNextIndex() => Interlocked.Increment(ref last);
    }

    /// <summary>
    /// The index at which <see cref="slots"/> contains the object of type T, in every world. The runtime creates the static field once for each type, so each
    /// type has its own index.
    /// </summary>
    static class SlotIndex<T>
    {
        public static readonly int Value = SlotIndex.GetNextIndex();
    }
}
