import {Suspense, useEffect} from 'react'
import {late} from '@/components/late'
import {ThemeProvider, useThemeName} from '@/components/theme'
import {followScreens, useAskOpen, useAskThreadId} from '@/state/assistant/threads'
import './surface'

const AskThread = late(() => import('./AskThread'), 'AskThread')

export interface AskSurfaceProps {
  /** How far its words stand from the screen's sides. */
  side: number
  bottomInset: number
}

/** The questions and answers over the screen in front, from the first question on. */
export function AskSurface(props: AskSurfaceProps) {
  const isOpen = useAskOpen()
  const thread = useAskThreadId()
  const theme = useThemeName()
  useEffect(followScreens, [])
  useEffect(() => {
    if (isOpen) AskThread.preload().catch(() => undefined)
  }, [isOpen])
  if (!thread) return null
  return (
    <ThemeProvider theme={theme}>
      <Suspense>
        <AskThread key={thread} {...props} />
      </Suspense>
    </ThemeProvider>
  )
}
