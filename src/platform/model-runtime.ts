export interface ChatMessage {
  role: 'system' | 'user' | 'assistant'
  content: string
}

export interface Completion {
  text: string
  /** How many were made; 0 when nobody counted. */
  tokens: number
  tokPerSec: number | null
  /** It stopped because it had grown too long. */
  truncated: boolean
}

/** A language model in the phone's memory. */
export interface ModelHandle {
  gpu: boolean
  complete(
    messages: ChatMessage[],
    options: {maxTokens: number; onToken?: (piece: string) => void},
  ): Promise<Completion>
  /** Ends what is being written, and waits for its end. */
  stop(): Promise<void>
  release(): Promise<void>
}

/** What the handle needs of a runtime's own record of a loaded model. */
export interface ModelContext {
  gpu: boolean
  completion(
    request: {
      messages: ChatMessage[]
      n_predict: number
      temperature: number
      top_p: number
      penalty_repeat: number
      stop: string[]
    },
    onToken?: (data: {token: string}) => void,
  ): Promise<{
    content?: string
    text?: string
    tokens_predicted?: number
    timings?: {predicted_per_second?: number}
    stopped_limit?: number | boolean
  }>
  stopCompletion(): Promise<void>
  release(): Promise<void>
}

const STOPS = ['<|im_end|>', '<|endoftext|>', '<|im_start|>']

export function toHandle(context: ModelContext): ModelHandle {
  let running: Promise<unknown> | undefined

  async function stop() {
    if (!running) return
    await context.stopCompletion()
    await running.catch(() => {})
  }

  return {
    gpu: context.gpu,
    async complete(messages, {maxTokens, onToken}) {
      const mine = context.completion(
        {
          messages,
          n_predict: maxTokens,
          stop: [...STOPS],
          temperature: 0.6,
          top_p: 0.9,
          penalty_repeat: 1.1,
        },
        onToken && (({token}) => onToken(token)),
      )
      running = mine
      try {
        const done = await mine
        const speed = done.timings?.predicted_per_second
        return {
          text: (done.content || done.text || '').trim(),
          tokens: done.tokens_predicted ?? 0,
          tokPerSec: Number.isFinite(speed) ? Number(speed) : null,
          truncated: !!done.stopped_limit,
        }
      } finally {
        if (running === mine) running = undefined
      }
    },
    stop,
    async release() {
      // Native code would go on writing into memory that was given back.
      await stop().catch(() => {})
      await context.release()
    },
  }
}
