/*
 * Holds a label definition in the making and hands it to the parent when the button is pressed.
 * Each control shows one field of the shared definition and writes it back through change, so
 * nothing leaves the form before onUse.
 */
import {useState} from 'react'
import {View} from 'react-native'
import type {LabelValueDefinition} from '@/atproto/lexicon/label'
import {Button, ButtonText} from '@/components/Button/Button'
import * as TextField from '@/components/TextField'
import {atoms as a} from '@/components/theme'
import {Group, Switch} from './choices'
import {SmallToggler} from './pieces'

/**
 * Group gets these lists without nameOf, so the raw values are also the words on screen.
 */
const SEVERITIES = ['none', 'inform', 'alert']
const BLURS = ['none', 'content', 'media']
const SETTINGS = ['ignore', 'warn', 'hide']

/** Makes up a label as a labeler would define it, to see what it does. */
export function CustomLabelForm({onUse}: {onUse: (definition: LabelValueDefinition) => void}) {
  // Kept here and not inside the toggler, which unmounts its children on closing, so a half-made
  // label is still there on reopening.
  const [definition, setDefinition] = useState<LabelValueDefinition>({
    identifier: '',
    severity: 'alert',
    blurs: 'content',
    defaultSetting: 'warn',
    adultOnly: false,
    locales: [],
  })
  // Two fields are optional in the type; the fallbacks give their controls a definite value to
  // show.
  const {identifier, severity, blurs, defaultSetting = 'warn', adultOnly = false} = definition
  // Merges into the definition of the current render, so call it once per event, with all changed
  // fields together.
  const change = (some: Partial<LabelValueDefinition>) => setDefinition({...definition, ...some})
  // The input keeps the text as typed, and trimming happens on use: " spam " is passed on as
  // "spam", while blanks alone leave the button disabled.
  return (
    <SmallToggler label="Custom label">
      <View style={[a.gap_md, a.py_sm]}>
        <TextField.Root>
          <TextField.Input
            label="Label value"
            placeholder="Label value"
            autoCapitalize="none"
            value={identifier}
            onChangeText={identifier => change({identifier})}
          />
        </TextField.Root>
        <Group
          label="Severity"
          options={SEVERITIES}
          value={severity}
          onChange={severity => change({severity})}
        />
        <Group label="Blurs" options={BLURS} value={blurs} onChange={blurs => change({blurs})} />
        <Group
          label="Default setting"
          options={SETTINGS}
          value={defaultSetting}
          onChange={defaultSetting => change({defaultSetting})}
        />
        <Switch label="Adults only" value={adultOnly} onChange={adultOnly => change({adultOnly})} />
        <Button
          label="Use this label"
          color="secondary"
          size="small"
          disabled={!identifier.trim()}
          onPress={() => onUse({...definition, identifier: identifier.trim()})}
        >
          <ButtonText>Use this label</ButtonText>
        </Button>
      </View>
    </SmallToggler>
  )
}
