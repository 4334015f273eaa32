/*
 * Parses arithmetic by recursive descent: a sum asks for products, a product for values, and a
 * bracket starts a new sum. The result is either a plain number or a function that looks up names
 * in the scheme at each evaluation.
 */
namespace Vellicor.Art;

/// <summary>A number in a drawing's text: "12", or "-27+3*flap" with numbers of the scheme. Knows sin(x) and cos(x) of degrees.</summary>
readonly struct Formula
{
    readonly float number;
    readonly Func<Scheme, float>? rule;

    Formula(float number) => this.number = number;
    Formula(Func<Scheme, float> rule) => this.rule = rule;

    public bool IsFixed => rule is null;

    public float Of(Scheme scheme) => rule is null ? number : rule(scheme);

    public static implicit operator Formula(float number) => new(number);

    public static Formula Read(Cursor text)
    {
        Formula sum = Product(text);
        while (true)
        {
            if (text.Take('+'))
                sum = Join(sum, Product(text), (a, b) => a + b);
            else if (text.Take('-'))
                sum = Join(sum, Product(text), (a, b) => a - b);
            else
                return sum;
        }
    }

    static Formula Product(Cursor text)
    {
        Formula product = Value(text);
        while (text.Take('*'))
            product = Join(product, Value(text), (a, b) => a * b);
        return product;
    }

    static Formula Value(Cursor text)
    {
        // The minus binds to this value alone: "-2*3" becomes (0-2)*3 = -6.
        if (text.Take('-'))
            return Join(0f, Value(text), (a, b) => a - b);
        if (text.Take('('))
        {
            Formula inner = Read(text);
            text.Need(')');
            return inner;
        }
        if (!char.IsAsciiLetter(text.Next))
            return text.Number();
        string name = text.Name();
        // A name without a bracket is looked up only when the formula is evaluated, so reading
        // doesn't check that it exists.
        if (!text.Take('('))
            return new Formula(scheme => scheme.Number(name));
        Formula angle = Read(text);
        text.Need(')');
        Func<float, float> wave = name switch { "sin" => MathF.Sin, "cos" => MathF.Cos, _ => throw text.Wrong($"no function {name}") };
        // Even "sin(90)" yields a rule, so IsFixed is false for any formula that contains a
        // function.
        return new Formula(scheme => wave(angle.Of(scheme) * MathF.PI / 180f));
    }

    /// <summary>
    /// Two fixed numbers are joined at once, which keeps "2+3*4" fixed at 14.
    /// </summary>
    static Formula Join(Formula a, Formula b, Func<float, float, float> rule) =>
        a.IsFixed && b.IsFixed ? rule(a.number, b.number) : new Formula(scheme => rule(a.Of(scheme), b.Of(scheme)));
}
