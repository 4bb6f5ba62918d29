import {
  closeSetup,
  openSetup,
  type SetupPhoto,
  type SetupReply,
  type SetupStep,
  sendSetupTurn,
} from '@/lib/assistant/api/setup'
import {aiLimitOf} from '@/lib/assistant/used-up'
import {randomUUID} from '@/platform/random'
import {followTurn} from '@/state/assistant/turn-steps'
import {resolveAppLanguageCode} from '@/state/language/app-language'

/** One turn as it goes out. With the same `turnId` it is done once, however often it is sent. */
export interface SetupTurn {
  words: string
  photos: SetupPhoto[]
  turnId: string
}

export const newTurn = (words: string, photos: SetupPhoto[] = []): SetupTurn => ({
  words,
  photos,
  turnId: randomUUID(),
})

/** The talk by which a business is set up. `onOpened` hears of the id that a new one got. */
export function createSetupSession(known?: string, onOpened?: (sid: string) => void) {
  let opening: Promise<string> | undefined =
    known === undefined ? undefined : Promise.resolve(known)
  const open = () => {
    opening ??= openSetup(resolveAppLanguageCode()).then(
      sid => {
        onOpened?.(sid)
        return sid
      },
      error => {
        // The next turn tries again.
        opening = undefined
        throw error
      },
    )
    return opening
  }
  return {
    open,
    /** Never fails: what went wrong stands in the reply. */
    async send(turn: SetupTurn, onSteps: (steps: SetupStep[]) => void): Promise<SetupReply> {
      const {words, photos, turnId} = turn
      const unfollow = followTurn(turnId, steps =>
        onSteps(
          steps.map(({id, tool = '', status = 'running'}, at) => ({
            id: id ?? String(at),
            tool,
            status,
          })),
        ),
      )
      try {
        const language = resolveAppLanguageCode()
        return await sendSetupTurn(await open(), {
          words,
          language,
          turnId,
          requestKey: turnId,
          ...(photos.length > 0 && {photos}),
        })
      } catch (error) {
        const failed = aiLimitOf(error) ? 'limit' : 'failed'
        return {text: '', ask: null, steps: [], failed}
      } finally {
        unfollow()
      }
    },
    /** It can be taken up again by its id. */
    close() {
      void opening?.then(closeSetup).catch(() => {})
    },
  }
}

export type SetupSession = ReturnType<typeof createSetupSession>
