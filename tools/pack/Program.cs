System.Console.WriteLine("pack");
