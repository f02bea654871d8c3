Console.WriteLine("Kelvarn");
