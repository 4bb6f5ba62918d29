import {useLingui} from '@lingui/react/macro'
import {SheetGroup, SheetRow} from '@/components/MirvakSheet'
import {DOINGS, type Doing} from '@/lib/business/draft/draft'
import {useHaptics} from '@/state/preferences/useHaptics'
import {Ask} from '../Ask'
import {useDoingWords} from '../words'

interface Props {
  does: Doing[]
  onChange: (does: Doing[]) => void
}

export function DoesStep({does, onChange}: Props) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const words = useDoingWords()
  return (
    <Ask question={t`What can it do?`} note={t`As many as you like, or none for now.`}>
      <SheetGroup>
        {DOINGS.map(doing => {
          const checked = does.includes(doing)
          return (
            <SheetRow
              key={doing}
              testID={`wizardDoes-${doing}`}
              icon={words[doing].icon}
              label={words[doing].title}
              note={words[doing].note}
              many
              checked={checked}
              onPress={() => {
                haptic('Light')
                onChange(checked ? does.filter(one => one !== doing) : [...does, doing])
              }}
            />
          )
        })}
      </SheetGroup>
    </Ask>
  )
}
