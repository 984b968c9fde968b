import { defineConfig } from 'vitest/config'

export default defineConfig({
  test: {
    include: ['tests/journeys/**/*.test.ts'],
    globalSetup: 'tests/journeys/setup.ts',
    pool: 'threads',
    maxWorkers: Number(process.env.LANES) || 6,
    // Each step has its own, short limit; this one is for a long way on a busy machine.
    testTimeout: 150_000,
    hookTimeout: 60_000,
    // Once in thousands of journeys the browser's own process dies: that says nothing of the app.
    retry: { count: 1, condition: /(Page|Target) crashed/ },
    expect: { poll: { timeout: 15_000 } },
  },
})
