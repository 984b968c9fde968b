/** For a form whose record comes later: fills in what the server knows, and leaves alone what has been typed meanwhile. */
export function useFillIn<F extends object>(form: F, began = { ...form }) {
  return (known: Partial<F>) => {
    for (const key of Object.keys(known) as (keyof F)[])
      if (form[key] === began[key]) form[key] = known[key] ?? began[key]
  }
}
