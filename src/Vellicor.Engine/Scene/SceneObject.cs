using System.Numerics;

namespace Vellicor.Engine;

/// <summary>
/// A named place in the scene that carries components and children.
/// x goes right. y goes down on the canvas and up below a <see cref="Camera"/>, where the units are those of its field.
/// </summary>
public sealed partial class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];

    public SceneObject(string name, SceneObject? parent = null)
    {
        World = World.Current;
        Name = name;
        parent?.Attach(this);
        IsActive = parent?.IsActive ?? true;
    }

    public World World { get; }
    public string Name { get; set; }
    public SceneObject? Parent { get; private set; }

    /// <summary>The children. A destroyed one stays in the list until the end of the frame.</summary>
    public IReadOnlyList<SceneObject> Children => children;
    public int ChildCount => children.Count;
    public SceneObject GetChild(int index) => children[index];
    public IReadOnlyList<Component> Components => components;

    /// <summary>The object's own switch; it is active only when all its ancestors are switched on as well.</summary>
    public bool ActiveSelf { get; private set; } = true;
    public bool IsActive { get; private set; }
    public bool IsDestroyed { get; private set; }

    /// <summary>The camera that shows the children of this object, if it carries one.</summary>
    public Camera? Camera { get; internal set; }

    /// <summary>A mark that the rules set and read. It decides neither what is drawn nor what is touched.</summary>
    public int Layer { get; set; }

    public Vector3 LocalPosition { get; set; }
    public Vector3 LocalScale { get; set; } = Vector3.One;
    /// <summary>Turns about the three axes, in degrees. Only z turns in the plane; the others narrow what is seen.</summary>
    public Vector3 LocalRotation { get; set; }

    public float X { get => LocalPosition.X; set => LocalPosition = LocalPosition with { X = value }; }
    public float Y { get => LocalPosition.Y; set => LocalPosition = LocalPosition with { Y = value }; }

    /// <summary>From this object's own space to its parent's.</summary>
    public Matrix3x2 LocalMatrix
    {
        get
        {
            float scaleX = LocalScale.X, scaleY = LocalScale.Y;
            if (LocalRotation == Vector3.Zero)
                return new Matrix3x2(scaleX, 0f, 0f, scaleY, LocalPosition.X, LocalPosition.Y);
            scaleX *= MathF.Cos(LocalRotation.Y * DegreesToRadians);
            scaleY *= MathF.Cos(LocalRotation.X * DegreesToRadians);
            (float sin, float cos) = MathF.SinCos(LocalRotation.Z * DegreesToRadians);
            return new Matrix3x2(scaleX * cos, scaleX * sin, -scaleY * sin, scaleY * cos, LocalPosition.X, LocalPosition.Y);
        }
    }

    const float DegreesToRadians = MathF.PI / 180f;

    /// <summary>From this object's own space to the field of its camera, or to the canvas when no camera is above it.</summary>
    public Matrix3x2 LocalToFieldMatrix
    {
        get
        {
            Matrix3x2 matrix = LocalMatrix;
            for (SceneObject? above = Parent; above is not null && above.Camera is null; above = above.Parent)
                matrix *= above.LocalMatrix;
            return matrix;
        }
    }

    /// <summary>
    /// From the units in which this object's pictures are drawn, y down, to the canvas: wherever its list has scrolled to and whichever camera
    /// shows it.
    /// </summary>
    public Matrix3x2 PictureToCanvasMatrix
    {
        get
        {
            Matrix3x2 matrix = LocalMatrix;
            bool flipped = false;
            for (SceneObject? place = Parent; place is not null; place = place.Parent)
            {
                if (place.GetComponent<Panel>() is { } panel)
                    matrix *= Matrix3x2.CreateTranslation(panel.ContentOffset);
                if (place.Camera is { } camera)
                {
                    if (!flipped)
                        matrix = Matrix3x2.CreateScale(camera.PictureScale, -camera.PictureScale) * matrix;
                    flipped = true;
                    matrix *= camera.ToCanvasMatrix;
                }
                matrix *= place.LocalMatrix;
            }
            return matrix;
        }
    }

    /// <summary>The place in the field of its camera, or on the canvas when no camera is above it.</summary>
    public Vector2 Position
    {
        get => LocalToFieldMatrix.Translation;
        set
        {
            if (Parent is { Camera: null } && Matrix3x2.Invert(Parent.LocalToFieldMatrix, out Matrix3x2 inverse))
                value = Vector2.Transform(value, inverse);
            LocalPosition = new Vector3(value, LocalPosition.Z);
        }
    }

    /// <summary>Moves this object below another one, as its last child.</summary>
    public void SetParent(SceneObject? parent, bool keepPosition = true)
    {
        for (SceneObject? above = parent; above is not null; above = above.Parent)
            if (above == this)
                throw new InvalidOperationException($"{Name} can't hang below itself.");
        Vector2 position = keepPosition ? Position : default;
        Parent?.children.Remove(this);
        Parent = null;
        parent?.Attach(this);
        if (keepPosition)
            Position = position;
        RefreshActive(parent?.IsActive ?? true);
    }

    public void SetAsFirstChild() => MoveAmongSiblings(0);
    public void SetAsLastChild() => MoveAmongSiblings(Parent?.children.Count - 1 ?? 0);

    public SceneObject? FindChild(string name)
    {
        foreach (SceneObject child in children)
            if (child.Name == name && !child.IsDestroyed)
                return child;
        return null;
    }

    public void SetActive(bool active)
    {
        if (ActiveSelf == active || IsDestroyed)
            return;
        ActiveSelf = active;
        RefreshActive(Parent?.IsActive ?? true);
    }

    /// <summary>Ends this object and all below it. It leaves its parent's list at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        MarkDestroyed();
        World.RemoveAtFrameEnd(this);
    }

    public override string ToString() => Name;

    internal void LeaveParent()
    {
        Parent?.children.Remove(this);
        Parent = null;
    }

    void Attach(SceneObject child)
    {
        child.Parent = this;
        childrenHaveDrawOrder |= child.drawOrder != 0;
        children.Add(child);
    }

    void MoveAmongSiblings(int index)
    {
        if (Parent is null || Parent.children.IndexOf(this) == index)
            return;
        Parent.children.Remove(this);
        Parent.children.Insert(index, this);
    }

    void RefreshActive(bool parentActive)
    {
        bool active = parentActive && ActiveSelf && !IsDestroyed;
        if (IsActive == active)
            return;
        IsActive = active;
        for (int i = 0; i < components.Count; i++)
            components[i].HandleActiveChanged(active);
        for (int i = 0; i < children.Count; i++)
            children[i].RefreshActive(active);
    }

    void MarkDestroyed()
    {
        IsDestroyed = true;
        bool wasActive = IsActive;
        IsActive = false;
        for (int i = 0; i < components.Count; i++)
            components[i].HandleDestroyed(wasActive);
        for (int i = 0; i < children.Count; i++)
            if (!children[i].IsDestroyed)
                children[i].MarkDestroyed();
    }
}

public static class SceneExtensions
{
    /// <summary>Whether the object is there and was not destroyed.</summary>
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? thing) => thing is { IsDestroyed: false };

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? thing) => thing is not null && thing.Object.Exists();
}
