import {useEffect} from 'react'
import {firstScreen} from '@/base/first-screen'
import {idle} from '@/base/idle'

async function clear() {
  await firstScreen()
  await idle()
  const {clearLentFiles} = await import('@/state/lent-files')
  await clearLentFiles()
}

/** Once a run: what the last ones left behind. */
export function useClearedFiles() {
  useEffect(() => {
    void clear().catch(() => {})
  }, [])
}
