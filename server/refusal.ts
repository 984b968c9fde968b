export class Refusal {
  constructor(
    readonly msg: string,
    readonly code: number | string,
    readonly status: number,
    readonly data: unknown,
  ) {}
}

/** Ends an answer with a refusal, or with a success that has a code of its own. */
export function refuse(msg: string, code: number | string = 1, status = 200, data: unknown = null): never {
  throw new Refusal(msg, code, status, data)
}
