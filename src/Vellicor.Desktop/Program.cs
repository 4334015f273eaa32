Console.WriteLine("Vellicor");
