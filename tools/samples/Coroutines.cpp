// What tools/check-coroutines must find, marked "wrong", and what it must leave alone. Nobody builds this file.
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Task.h"

struct Request {
  int id = 0;
  std::string text;
};
struct Point {
  int x = 0, y = 0;
};
struct Named {
  explicit Named(std::string n) : name(std::move(n)) {}
  std::string name;
};
Task<int> Call(std::function<int()> job);
Task<int> Send(Request request);
Task<int> Move(Point point);
Task<int> Name(Named named);
Task<int> Sum(std::vector<int> numbers);
Task<std::string> Text();
Task<std::vector<int>> Numbers();
Task<Request> Receive();
Task<int> Count();
int Keep(Request request, int count);

Task<> Lambdas(std::string name, int* number) {
  co_await Call([name] { return int(name.size()); });             // wrong
  int size = co_await Call([name] { return int(name.size()); });  // wrong
  co_await Call([number, size] { return *number + size; });
  auto job = [name] { return int(name.size()); };
  co_await Call(std::move(job));
  auto task = Call([name] { return int(name.size()); });
  co_await task;
}

Task<Request> Braces(std::string name) {
  co_await Send({1, "text"});                      // wrong
  co_await Send(Request{1, name});                 // wrong
  co_await Send({.id = 1});                        // wrong
  Request half{1, co_await Text()};                // wrong
  int kept = Keep({1, "text"}, co_await Count());  // wrong
  co_await Move({1, 2});
  co_await Name(Named(name));
  co_await Name(Named{name});
  Request request{kept, name};
  co_await Send(request);
  co_await Send(std::move(half));
  co_return Request{1, co_await Text()};  // wrong
}

Task<std::string> Choices(bool choice, std::string name) {
  std::string first = choice ? co_await Text() : name;       // wrong
  std::string second = co_await Count() > 1 ? first : name;  // wrong
  int number = choice ? co_await Count() : 2;
  std::string third = number > 2 ? first : second;
  if (choice) third = co_await Text();
  co_return third;
}

Task<> Lists() {
  co_await Sum({1, 2});                                          // wrong
  std::vector<int> numbers{co_await Count(), co_await Count()};  // wrong
  numbers = co_await Numbers();
  co_await Sum(numbers);
  for (int number : {1, 2}) co_await Move({number, number});
}
