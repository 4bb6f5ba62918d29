import {useEffect} from 'react'
import {useTheme} from '@/components/theme'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'
import {setSystemUITheme} from '@/state/videos/system-ui'

/** Round a black page the phone's own window and clock are made for black, in every theme. */
export function useBlackWindow(isOn: boolean) {
  const theme = useTheme()
  useEffect(() => {
    if (!isOn) return
    void setSystemUITheme('lightbox', theme)
    const letGo = pushStatusBarStyle('light')
    return () => {
      letGo()
      void setSystemUITheme('theme', theme)
    }
  }, [isOn, theme])
}
