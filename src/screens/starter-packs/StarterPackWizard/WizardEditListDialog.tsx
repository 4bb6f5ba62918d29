import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import type {ModerationOpts} from '@/atproto/moderation/types'
import * as Dialog from '@/components/Dialog'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {WizardFeedCard, WizardProfileCard} from './cards'
import type {WizardProps} from './state'

interface Props extends WizardProps {
  control: Dialog.DialogControl
  moderationOpts: ModerationOpts
  target?: AnyProfileView
  fixed: GeneratorView
}

/** All that is chosen in the open step, to be taken out from one place. */
export function WizardEditListDialog({control, target, fixed, ...card}: Props) {
  const {t} = useLingui()
  const {currentStep, profiles, feeds} = card.state
  const isPeople = currentStep === 'Profiles'
  return (
    <Dialog.Outer control={control} testID="wizardEditListDialog">
      <Dialog.Handle />
      <Dialog.InnerFlatList<AnyProfileView | GeneratorView>
        data={isPeople ? [...(target ? [target] : []), ...profiles] : [fixed, ...feeds]}
        keyExtractor={item => ('uri' in item ? item.uri : item.did)}
        ListHeaderComponent={
          <Text
            accessibilityRole="header"
            style={[a.text_2xl, a.font_bold, a.leading_tight, a.px_lg, a.pt_3xl, a.pb_md]}
          >
            {isPeople ? t`In this starter pack` : t`Feeds of this starter pack`}
          </Text>
        }
        renderItem={({item}) =>
          'uri' in item ? (
            <WizardFeedCard {...card} btnType="remove" generator={item} />
          ) : (
            <WizardProfileCard {...card} btnType="remove" profile={item} />
          )
        }
      />
    </Dialog.Outer>
  )
}
