namespace Vellicor.Art;

/// <summary>A number in a drawing's text: "12", or "-27+3*flap" with numbers of the scheme. Knows sin(x) and cos(x) of degrees.</summary>
readonly struct NumberExpression
{
    readonly float number;
    readonly Func<SketchVariables, float>? rule;

    NumberExpression(float number) => this.number = number;
    NumberExpression(Func<SketchVariables, float> rule) => this.rule = rule;

    public bool IsConstant => rule is null;

    public float Evaluate(SketchVariables scheme) => rule is null ? number : rule(scheme);

    public static implicit operator NumberExpression(float number) => new(number);

    public static NumberExpression Read(SketchReader text)
    {
        NumberExpression sum = Product(text);
        while (true)
        {
            if (text.TryRead('+'))
                sum = Join(sum, Product(text), (a, b) => a + b);
            else if (text.TryRead('-'))
                sum = Join(sum, Product(text), (a, b) => a - b);
            else
                return sum;
        }
    }

    static NumberExpression Product(SketchReader text)
    {
        NumberExpression product = Value(text);
        while (text.TryRead('*'))
            product = Join(product, Value(text), (a, b) => a * b);
        return product;
    }

    static NumberExpression Value(SketchReader text)
    {
        if (text.TryRead('-'))
            return Join(0f, Value(text), (a, b) => a - b);
        if (text.TryRead('('))
        {
            NumberExpression inner = Read(text);
            text.Expect(')');
            return inner;
        }
        if (!char.IsAsciiLetter(text.Current))
            return text.ReadNumber();
        string name = text.ReadName();
        if (!text.TryRead('('))
            return new NumberExpression(scheme => scheme.GetNumber(name));
        NumberExpression angle = Read(text);
        text.Expect(')');
        Func<float, float> wave = name switch { "sin" => MathF.Sin, "cos" => MathF.Cos, _ => throw text.CreateError($"no function {name}") };
        return new NumberExpression(scheme => wave(angle.Evaluate(scheme) * MathF.PI / 180f));
    }

    static NumberExpression Join(NumberExpression a, NumberExpression b, Func<float, float, float> rule) =>
        a.IsConstant && b.IsConstant ? rule(a.number, b.number) : new NumberExpression(scheme => rule(a.Evaluate(scheme), b.Evaluate(scheme)));
}
