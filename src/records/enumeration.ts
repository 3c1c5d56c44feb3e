type Enumeration<Name extends string, Value extends string> = { readonly [V in Value]: `${Name}.${V}` };

/** A closed set of names; each value is its own name text, so it prints and compares as it is. */
export function enumeration<Name extends string, Value extends string>(name: Name, ...values: Value[]) {
  return Object.freeze(Object.fromEntries(values.map((value) => [value, `${name}.${value}`]))) as Enumeration<
    Name,
    Value
  >;
}

export type OneOf<E> = E[keyof E];
