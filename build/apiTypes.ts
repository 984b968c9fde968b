// The types of src/api/, all files at once: they share them, and reading them takes a second.
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import ts from 'typescript'

const src = join(import.meta.dirname, '../src')

/** `known`: an earlier reading, of which whatever hasn't changed is taken over. */
export const readApi = (known?: ts.Program) =>
  ts.createProgram(
    readdirSync(`${src}/api`).map((file) => `${src}/api/${file}`),
    {
      strict: true,
      noEmit: true,
      skipLibCheck: true,
      types: [],
      lib: ['lib.es2023.d.ts'],
      paths: { '@/*': [`${src}/*`] },
    },
    undefined,
    known,
  )
