import {useTheme} from '@/components/legacy-theme/theme'

export function useColorSchemeStyle<T>(light: T, dark: T): T {
  return useTheme().colorScheme === 'dark' ? dark : light
}
