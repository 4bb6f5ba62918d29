import {usePalette} from '@/components/legacy-theme/theme'
import {MAX_LANGUAGES} from '@/lib/posts/limits'
import {toPostLanguages, useLanguagePrefs} from '@/state/preferences/languages'
import {ToggleButton} from './ToggleButton'

interface Props {
  code2: string
  name: string
  onPress: () => void
  langType: 'contentLanguages' | 'postLanguages'
}

/** One language of a list to choose from. */
export function LanguageToggle({code2, name, onPress, langType}: Props) {
  const {border} = usePalette('default')
  const {contentLanguages, postLanguage} = useLanguagePrefs()
  const forPosts = langType === 'postLanguages'
  const chosen = forPosts ? toPostLanguages(postLanguage) : contentLanguages
  const isSelected = chosen.includes(code2)
  const isBlocked = forPosts && !isSelected && chosen.length >= MAX_LANGUAGES
  return (
    <ToggleButton
      label={name}
      isSelected={isSelected}
      onPress={isBlocked ? undefined : onPress}
      style={[border, {borderTopWidth: 1, borderRadius: 0, opacity: isBlocked ? 0.5 : 1}]}
    />
  )
}
