import fc from 'fast-check'

// Looks for the shortest sequence of steps that ends badly. A longer search than that of every test run:
// RUNS=5000 SEED=7 npx vitest run --project modules plays/forms

interface Play {
  /** Whether there is still something to do. */
  isOpen(): boolean
  /** Brings it to its end. Gives the whole story, if that is a bad one. */
  end(): Promise<string>
}

export type Step<P extends Play> = fc.AsyncCommand<P, P>

export const step = <P extends Play>(run: (play: P) => unknown, isPossible = (_: P) => true): Step<P> => ({
  check: (play) => play.isOpen() && isPossible(play as P),
  run: async (play) => void (await run(play)),
})

export async function search<P extends Play, Setting>(
  begin: (setting: Setting) => Promise<P>,
  setting: fc.Arbitrary<Setting>,
  steps: fc.Arbitrary<Step<P>>[],
) {
  const { RUNS = 600, SEED = 1 } = process.env
  const endsWell = fc.asyncProperty(setting, fc.commands(steps, { maxCommands: 12 }), async (setting, steps) => {
    const play = await begin(setting)
    await fc.asyncModelRun(() => ({ model: play, real: play }), steps)
    const story = await play.end()
    if (story) throw new Error(story)
  })
  const { errorInstance } = await fc.check(endsWell, { numRuns: Number(RUNS), seed: Number(SEED) })
  if (errorInstance) throw errorInstance
}
