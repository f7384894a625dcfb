Console.WriteLine("Tindervale");
