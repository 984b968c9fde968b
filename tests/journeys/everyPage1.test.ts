/*
 * Hands visitPages index 1; the count stays 6 in all six.
 */
import { visitPages } from './visits'

visitPages(1, 6)
