/*
 * Gives the notification code one shared logger with its own context.
 */
import {Logger} from '@/logger'

export const logger = Logger.create(Logger.Context.Notifications)
