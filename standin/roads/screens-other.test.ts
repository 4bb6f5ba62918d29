/*
 * Opens the screens at places 1, 3, 5 and on.
 */
import {openHalf} from './screens'

openHalf(1)
